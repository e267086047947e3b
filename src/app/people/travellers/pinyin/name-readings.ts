// Written by scripts/pinyin.mjs.
const readings = (lines: string): ReadonlyMap<string, string> =>
  new Map(lines.match(/\S+/g)!.map(entry => [entry[0], entry.slice(1)]));

/** Characters that are read otherwise today than by the first syllable that lists them, and rare ones of names. */
export const ordinaryReadings = readings(`
呵he 腌yan 哦o 腊la 栖qi 洒sa 鳃sai 铣xian 郗chi 咭ji 忾kai 裼ti 蹊qi 疙ge 泄xie 欹qi 广guang 旰gan 尉wei 邪xie 吁xu 粥zhou 熨yun
喔wo 耙pa 被bei 否fou 陂bei 吡bi 濞bi 裨bi 拂fu 秘mi 擘bo 般ban 剥bao 薄bao 孛bei 艴fu 胖pang 拚pin 份fen 彭peng 堋peng 刨pao 炮pao
曝pu 瀑pu 埔pu 泺luo 芾fei 莩piao 夯hang 椹shen 杓shao 灬huo 和he 枋fang 颈jing 彡shan 锬tan 拆chai 嚓cha 喳zha 苴ju 楂zha 孱chan
吲yin 伧chen 屮che 栅shan 咋za 哜ji 豸zhi 帱chou 蜡la 轧ya 喋die 怍zuo 伺si 茈zi 吱zhi 仔zai 甾zai 单dan 崭zhan 掸dan 剡yan 粘nian
辗nian 绰chuo 剿jiao 爪zhua 着zhe 啁zhou 调tiao 繇yao 尺chi 且qie 菹zu 枸gou 抢qiang 铛dang 丁ding 鲭qing 坻di 柢di 嘘xu 酾shai
缉ji 伎ji 俟si 啐cui 綮qing 嘬zuo 沲duo 铊ta 隳hui 削xiao 噱jue 彐ji 种zhong 重zhong 龟gui 艽jiao 蝤you 圜huan 攒zan 幢zhuang
僮tong 戆gang 肫zhun 朐qu 屯tun 趋qu 囤tun 砉hua 淖nao 给gei 藉jie 诘jie 衰shuai 倭wo 沓ta 疸dan 漯luo 六liu 宕dang 覃qin 袷jia
铅qian 尢wang 侥jiao 么me 疟nve 折zhe 拽zhuai 鲑gui 町ting 忪song 蚣gong 渎du 钭tou 乐le 说shuo 溃kui 亡wang 盖gai 貉mo 吓xia
胳ge 夹jia 咖ka 伽jia 呷xia 戛jia 蛤ha 虾xia 厦sha 瘕jia 嗨hei 扛kang 强qiang 吭keng 红hong 悝kui 砬la 跞luo 茄qie 嘏gu 烙lao 捋lv
卡ka 呱gua 掴guo 蒉kui 哪na 匮kui 鳜jue 嚼jiao 嵌qian 脉mai 没mei 蟆ma 孙sun 荨qian 堑qian 羟qiang 蛸shao 糸mi 龈yin 挎kua 啉lin
俩lia 潦liao 缪miu 肋lei 了liao 尿niao 弄nong 乜nie 桡rao 塞sai 拶za 挲sa 玥yue 珺jun 璟jing 祎yi 喆zhe 赟yun 昉fang 旻min 彧yu
晢zhe 翀chong 翚hui 芃peng 瑄xuan 暐wei 旸yang 暘yang 濛meng 燊shen 犇ben 弢tao 惇dun 偲cai 堃kun 珅shen 琇xiu 琎jin 珪gui
玚yang 玙yu 玘qi 玗yu 珣xun 珽ting 珹cheng 琀han 琁xuan 琤cheng 琭lu 琯guan 琲bei 琸zhuo 瑀yu 瑆xing 瑒yang 瑔quan 瑧zhen 瑨jin
瑱tian 璆qiu 璈ao 璘lin 璠fan 璥jing 璪zao 璬jiao 璲sui 瓅li 瓘guan 祐you 祾ling 禔zhi 禛zhen 禤xuan 禥qi 翯he 翾xuan 昇sheng
昪bian 昺bing 昽long 昳yi 晅xuan 晊zhi 晙jun 晛xian 晞xi 晫zhuo 晳xi 暅geng 暎ying 暻jing 曈tong 曌zhao 煐ying 煓tuan 煕xi
煚jiong 熇he 熲jiong 熺xi 燏yu 燚yi 炘xin 炆wen 炑mu 焌jun 焜kun 焮xin 垕hou 垟yang 埈jun 埇yong 堉yu 墡shan 奭shi 妘yun 妧wan
姈ling 姞ji 姮heng 娍cheng 婳hua 媖ying 媞ti 媺mei 嫕yi 嫚man 嬿yan 孖ma 宬cheng 峣yao 崟yin 嵚qin 廙yi 弇yan 彣wen 忞min 悰cong
愔yin 慜min 憓hui 揚yang 斅xiao 朤lang 杋fan 杕di 杙yi 栐yong 栒xun 梣qin 梽zhi 棻fen 棽chen 楙mao 楒si 榞yuan 橞hui 汭rui 沄yun
沚zhi 沨feng 泂jiong 泩sheng 洢yi 洣mi 洺ming 浟you 浡bo 浥yi 浭geng 浲feng 淏hao 淯yu 渼mei 湉tian 湑xu 湜shi 湲yuan 溁ying
溦wei 滈hao 滪yu 漖jiao 漷huo 潽pu 澔hao 澂cheng 澴huan 瀞jing 烜xuan 烺lang 甪lu 畯jun 睟sui 矞yu 禵ti 秾nong 竑hong 簃yi 絜jie
纮hong 缊wen 翃hong 翛xiao 脩xiu 舲ling 虓xiao 衎kan 褀qi 訚yin 訢xin 谞xu 赑bi 赪cheng 跶da 辀zhou 迺nai 钖yang 钘xing 铻wu 锜qi
镕rong 镠liu 闿kai 隺he 雱pang 霂mu 霨wei 韡wei 頔di 颋ting 颙yong 飏yang 飔si 飖yao 騄lu 驎lin 骉biao 骎qin 骕su 骙kui 骦shuang
髙gao 鸑yue 鹍kun 鹓yuan 鹔su 鹮huan 龑yan 龢he 伃yu 伋ji 佖bi 佺quan 侁shen 俍liang 俙xi 倧zong 偀ying 傃su 傒xi 僡hui 卲shao
囧jiong 壵zhuang 奡ao 奣weng 奫yun 劼jie 勍qing 勔mian 俶chu 倢jie 倓tan 倞liang 偁cheng 傕que 儁jun 锳ying 锠chang 锽huang
屾shen 峂tong 峃xue 峘huan 峧jiao 崚ling 嶓bo 巘yan 帡ping 惪de 愃xuan 愭qi 慥zao 扆yi 掞yan 揾wen 敔yu 斿you 旘zhi 昫xu 暕jian
暠hao 梾lai 棨qi 棫yu 棪yan 楩pian 榃tan 榑fu 槃pan 槚jia 橚su 橦tong 櫆kui 毐ai 氿gui 沇yan 沕mi 沘bi 沺tian 泃ju 泇jia 泚ci 泜zhi
洨xiao 洴ping 浐chan 浰lian 涘si 涢yun 淩ling 渟ting 渰yan 湋wei 湝jie 湣min 溇lou 溍jin 溵yin 滃weng 滉huang 滍zhi 滫xiu
漴chong 漹yan 潏yu 潓hui 澥xie 濋chu 濩hu 瀍chan 瀔gu 瀼rang 灊qian 炁qi 炟da 炣ke 炤zhao 炩ling 烔tong 烝zheng 烠hui 烶ting
焆juan 焞tun 煃kui 煋xing 煟wei 煴yun 煶shi 熜cong 熥teng 爔xi 爚yue 爟guan 玓di 玔chuan 玕gan 玞fu 玠jie 玡ya 玦jue 玭pin
玱qiang 玶ping 玹xuan 珋liu 珌bi 珒jin 珖guang 珫chong 珮pei 珰dang 珵cheng 珷wu 珸wu 琫beng 瑂mei 瑅ti 瑑zhuan 瑢rong 瑳cuo
璒deng 璮tan 璱se 瓀ruan 瓖xiang 畬she 皝huang 皞hao 盉he 眆fang 眘shen 眬long 睎xi 瞾zhao 磻pan 礽reng 祇qi 禋yin 穉zhi 筜dang
筼yun 箓lu 箖lin 縢teng 縯yan 繄yi 纁xun 纻zhu 羑you 翂fen 翈xia 翙hui 翷lin 聡cong 芣fu 芼mao 蒨qian 蒻ruo 蓂mi 蔿wei 蕰wen 薁yu
藟lei 蘘rang 渶ying 滎xing 淽zhi 潾lin 瀅ying 頲ting 頫fu 骍xing 骃yin 屼wu 陞sheng 陽yang 喬qiao 堯yao 暉hui 瑋wei 偉wei 閆yan
媯gui 婍qi 婞xing 婠wan 婤zhou 婥chuo 婼ruo 媄mei 媗xuan 媱yao 嫄yuan 嫈ying 嫤jin 嬅hua 嬛huan 嬜xin 孏lan 姵pei 姖ju 姌ran 娸qi
旼min 旽tun 昍xuan 昰shi 晇xu 晈jiao 晧hao 晪tian 晹yi 暟kai 曚meng 曨long 棐fei 楀yu 楉ruo 橒yun 凊qing 叡rui 啟qi
`);

/** Those read in their own way as a surname. */
export const surnameReadings = readings(`
郄qie 郗xi 薄bo 朴piao 查zha 曾zeng 单shan 召shao 句gou 仇qiu 员yun 区ou 六lu 解xie 折she 都du 乐yue 盖ge 牟mou 缪miao
`);
