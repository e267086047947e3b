// Written by scripts/pinyin.mjs.
const readings = (lines: string): ReadonlyMap<string, string> =>
  new Map(lines.match(/\S+/g)!.map(entry => [entry[0], entry.slice(1)]));

/** The usual readings of characters for which `PinyinDictionary` has no reading, or a rare one. */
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
旼min 旽tun 昍xuan 昰shi 晇xu 晈jiao 晧hao 晪tian 晹yi 暟kai 曚meng 曨long 棐fei 楀yu 楉ruo 橒yun 凊qing 叡rui 啟qi 鋆yun 贠yun
䶮yan
`);

/** The readings of characters that sound different in a surname. */
export const surnameReadings = readings(`
郄qie 郗xi 薄bo 朴piao 查zha 曾zeng 单shan 召shao 句gou 仇qiu 员yun 区ou 六lu 解xie 折she 都du 乐yue 盖ge 牟mou 缪miao 單shan 區ou
員yun 樂yue 蓋ge 繆miao
`);

/** The reading of each traditional character. */
export const traditionalReadings: ReadonlyMap<string, string> = new Map(
  `
nei內餒 yun勻紜雲慍暈運隕氳醞韻蘊 diao弔彫釣調鯛 hu戶沍壺滬鵠鬍護 ce冊側廁惻測 zhu朮佇苧硃註貯誅跦銖諸豬駐築燭鑄囑矚 fan氾汎販釩飯煩墦範繙礬 diu丟 gen亙
fu伕彿訃負婦紼紱復鈇輔撫膚複賦駙麩縛輻賻 xiong兇洶 cun吋 wu汙吳烏務無嗚塢誣誤嫵憮蕪鎢霧騖鵡 wan汍萬頑綰輓彎灣 zhan佔斬棧盞嶄綻戰霑氈輾譫 bu佈補鈽誧 dui兌隊對 bie別彆癟鱉
shan刪姍柵訕閃陝禪縿繕羶贍鱔 chi呎恥喫飭馳齒熾遲癡 lv呂侶屢綠慮鋁閭縷褸濾櫚驢 na吶納鈉 cong囪從樅蔥聰叢 zhuang壯妝狀莊裝樁 jia夾浹莢傢賈鉀價駕豭頰 wen抆紋問塭溫聞穩 mang杗
jue決玨訣絕鴃譎覺觼 chong沖衝蟲寵 mei沒沬鎂黴 zai災載 ta牠遝撻獺躂 tu禿塗圖 jian見姦堅揀減間筧漸監箋儉劍澗緘賤踐撿縑諫餞檢艱鍵檻濺瞼簡薦鵑繭艦殲鑑鑒鹼韉 bei貝盃狽備揹輩鋇憊
ju車侷砠鉅跼劇駒據鋸屨舉颶齟懼 yi迆帟栘偯異貽軼睪義詣飴億儀誼憶縊遺頤醫鎰繹藝蟻議譯囈驛 bian釆貶編邊辮辯變 keng阬鏗 bing並併稟鉼餅 ya亞軋啞訝氬鴉鴨壓 lai來徠萊睞賴瀨癩籟
lun侖倫崙掄淪綸論輪 er兒貳爾餌邇 liang兩倆涼樑諒輛糧魎 kuang劻況誑壙曠礦 xie協洩挾脅紲寫諧褻謝擷瀉蠍攜 xu卹訏敘勗許虛須頊緒噓燸續鬚 nai妳 ban姅絆鈑頒辦闆 jie屆訐傑結階節詰誡潔頡
gang岡剛崗釭槓綱鋼 pao拋皰砲 dong東凍動棟湩鼕 dou枓鬥脰竇 mo歿麼嬤糢謨驀 zheng爭崢掙猙証睜箏諍鄭錚證癥 zhen甽貞針陣偵幀診楨禎賑鴆縝鎮
xian秈峴啣現絃莧閑閒羨蜆僩銜銑嫻線賢憲縣險餡鮮獻鹹蘚纖顯 jiu糾廄鳩舊 mi羋覓瞇冪彌謎謐瀰 wo臥渦萵窩蝸齷 chang長倀悵場萇腸嘗暢廠償嚐鯧 men門們捫悶燜懣 xia俠峽狹煆蝦轄
xi係細習蓆潟錫戲谿璽繫譆犧襲 yan兗彥硯煙厭醃燄諺閻顏嚥簷嚴儼贗鼴巖饜驗艷魘鹽釅豔 zhou冑紂晝軸週皺縐驟 cha剎詫 kei剋 ze則責嘖擇澤 jin勁觔晉進僅盡緊儘縉錦燼覲謹饉 que卻確闋闕鵲
huan奐喚換渙煥瘓緩環還鍰歡 zhi姪紙衹隻執梔輊滯製誌幟摯緻質櫛擲織職躑躓 shi屍師時視勢塒弒溼獅試詩軾飾實蝕蝨適駛濕識釋 shuai帥 heng恆橫 ling昤鈴綾領蔆鴒嶺齡櫺靈 guai枴 guang洸廣獷
wei為韋偽圍幃葦違維緯衛諉謂濰褽闈餵鮪 di牴詆隄滌遞敵締諦鏑 chen疢陳塵瞋諶櫬襯讖 hong紅訌閎鬨鴻轟黌 ji紀計級記飢幾勣極跡際嘰緝劑機璣積輯擊擠濟磯績薊覬薺蹟雞鯽譏繼饑躋霽羈驥 ren紉軔韌飪認
he紇郃訶賀閡閤頜嚇闔鶴 yue約悅軏粵閱嶽躍籥鑰 yu紆娛魚馭預嫗漁獄瘉與語慾褕諛餘澦禦覦諭嶼輿歟癒譽齬鬱籲 zhuan耑專僎磚賺轉顓囀 ding訂釘頂錠 jun軍鈞雋濬駿 gui軌規貴詭閨劊龜檜鮭櫃歸鱖
shuan閂 ye頁暍業爺葉曄謁鄴靨 feng風馮楓瘋鳳鋒諷縫豐 fei飛屝費廢誹 fang倣紡訪 xing倖陘興 ge個箇鉻閣擱鴿鎘 cang倉傖滄蒼艙 bao剝報鉋飽鮑寶鑤 yuan員淵園圓遠鳶緣鴛轅願騵
sun孫筍損蓀 man屘滿瞞縵鏝饅鰻蠻 gong宮貢鞏龔 dao島盜搗裯導燾禱 kan崁 ku庫楛褲 jing徑涇荊淨莖逕痙經靜頸鏡鯨競驚 shu書術數樞豎樹輸橾藷屬贖 qi氣訖豈悽棄淒棲綺齊慼磧錡臍騎鰭
li浬琍慄裡蒞貍厲鋰曆歷勵隸癘禮釐離鯉壢瀝麗礪礫儷蠣酈欐邐靂籬驪 nian涊唸撚輦攆 zi玆茲資貲漬緇輜諮錙齜 mu畝 bi祕畢閉筆詖痺鉍嗶幣斃蹕 sha紗殺廈鯊 chun純脣鶉 niu紐鈕 pi紕鈹闢
fen紛墳憤奮糞 mai脈麥買賣邁 chu芻絀處廚鋤儲歜礎雛櫥觸齣 tao討絛濤檮韜 xun訊訓勛尋詢馴遜潯潠勳壎燻 tuo託脫馱駝橢鴕 dan訑啗單彈憚撢誕擔膽簞 cai財採綵纔 xuan軒絢煖鉉諼選璿懸癬
hui迴揮匯彙會毀詼賄誨輝諱燬燴穢繪 zhao釗詔趙櫂 po釙頗潑醱 ma馬嗎媽痲痳瑪碼罵螞 zan偺暫贊鏨瓚讚 mian偭綿緬澠靦麵 qu區嶇趨軀驅齲 can參殘慚慘燦蠶 guo國堝過幗摑槨蟈鍋
e堊訛軛惡餓鍔額顎鵝鱷 gou夠搆溝詬鉤雊構購 lou婁嘍摟樓瘺簍螻鏤髏 jiang將絳槳漿獎蔣薑講醬韁 ti屜緹銻題體 kun崑梱睏綑錕 dai帶貸 zhang帳張脹漲賬 qiang強嗆搶槍彊檣牆繈薔鎗鏘
juan捲絹鐫 sao掃繅騷 gua掛颳 she捨設賒懾攝 bai敗擺襬 gan桿稈幹榦趕尷贛 tiao條覜鯈 xiao梟傚詨嘯銷曉蕭篠簫瀟囂驍 kuan梡寬髖 qiu梂毬鞦鰍 qing氫頃傾輕慶請鯖
qian淺牽鈐鉗鉛塹潛遷錢縴謙簽騫譴籤韆 lei淚縲壘類鐳 chan產剷摻嬋諂毚蟬儳鏟巉懺攙闡纏顫讒饞 zhong眾終塚腫種鍾鐘 tong統慟銅 zha紮詐搾閘 shao紹燒 shen紳脤腎滲審嬸瀋 zu組詛鏃
bo缽鈸鉑駁撥蔔蘗 gun袞滾輥鯀 ne訥 song訟頌誦慫聳鬆 guan貫慣館關鰥觀鸛 huo貨禍擭獲穫 tan貪嘆歎談壇曇罈譚攤灘癱 pin貧嬪蘋顰 ruan軟 zhe這輒謫轍鷓
lian連煉奩漣憐練蓮斂殮聯臉鍊簾鏈瀲鐮鰱戀 chai釵儕 kou釦 chuan釧傳 lu陸鹵僇祿虜賂滷魯擄盧穋錄嚕廬櫓瀘爐臚蘆鑪鷺顱鱸 yin陰飲慇銀蔭隱齦癮 niao鳥裊嬝 san傘糝 kai凱剴愒開愾愷
chuang創愴瘡闖 lao勞嘮撈癆 sheng勝聖聲賸繩 sang喪 yo喲 wa媧窪襪 lan嵐濫闌藍懶攔瀾籃襤斕欄爛蘭覽籣攬欖纜 xiang廂鄉項詳餉嚮響饗鑲 qie愜鍥竊 nao惱腦撓鬧蟯鐃 zao棗譟鑿
qin欽寢嶔撳親 ke殼軻緙課顆 yong湧詠傭鄘擁踴 cou湊輳 tang湯燙鏜儻 hun渾琿葷餛 you猶郵遊鈾誘憂魷優 fa琺發罰閥髮 su甦肅訴穌蘇囌 hua畫華話劃嘩樺譁 suan痠 shui稅誰
jiao絞勦腳較僥嘐鉸餃嬌澆膠矯鮫繳轎驕攪 rong絨榮嶸鎔 si絲飼廝駟鷥 luo絡詻犖駱羅鏍儸騾囉玀蘿邏籮鑼 gei給 die絰諜疊 an菴銨諳鵪 ping評憑 ci詞賜辭 gu詁鈷僱穀錮鴣轂顧蠱 tie貼鐵
ben賁 mao貿鉚犛貓錨 chao鈔 gai鈣該賅蓋 dun鈍頓噸燉躉 min閔閩憫 run閏潤 shun順 tun飩 huang黃謊韹 luan亂孿巒攣灤鑾鸞 zhai債齋 shang傷殤賞觴 zong傯綜總縱蹤
se嗇澀穡 kuai塊儈膾 ying塋熒瑩穎縈螢嬰應營蠅嚶罌贏櫻瓔鶯纓鷹鸚 ao奧媼襖鼇 pang徬龐 ai愛皚噯曖璦礙藹靄 yao搖榣瑤遙窯餚謠藥鷂 yang楊煬瘍樣養鴦鍚颺癢 sui歲綏誶隨雖 mie滅
zhun準諄 lang瑯 dang當儅噹擋蕩檔盪襠黨鐺讜 kong硿 leng稜 bang綁幫謗鎊 hao號鄗蠔顥 tui蛻頹 kua誇 cheng誠稱撐騁懲 quan詮銓踡勸權 zei賊 lin賃凜鄰懍燐臨轔藺鱗躪
nong農儂噥濃膿穠 da達韃 zou鄒 dian鈿電墊澱點顛巔癲 pu僕撲鋪樸譜 qiao僑誚橋鍬竅翹譙蹺 kui匱潰窺虧簣餽 ou嘔歐毆甌鷗 tuan團糰 shuang塽雙 shou壽綬獸 meng夢錳矇
duo奪墮綞鐸 ning寧嚀擰濘獰檸 che徹 tai態臺颱檯 han漢銲頷韓 suo瑣簑縮鎖 nve瘧 shuo碩說爍鑠 pai箄 chuo綽輟齪 zhui綴墜錐贅 wang網輞 chou綢儔醜疇籌躊
sou蒐擻餿藪颼 gao誥縞鎬 bin賓儐頻濱檳殯臏瀕繽鬢 ming銘鳴 sa颯薩灑 ang骯 liu劉瀏霤餾 pen噴 rao嬈橈擾繞饒 ceng層 miao廟緲 ni暱膩擬 biao標錶鏢鰾鑣 le樂 re熱
pan盤蹣 qiong窮瓊 chui箠錘鎚 duan緞鍛斷 ba罷壩 pei賠轡 du賭獨篤鍍瀆櫝牘犢讀黷 geng賡 peng踫鵬 deng鄧燈 xin鋅釁 kao銬 rui銳 cuo銼錯 nu駑 ken墾懇
xue學 zhua撾 liao暸遼療瞭繚 zhuo濁鐲 ruo篛鶸 shai篩曬 mou謀繆 nuo諾 tou頭 hai駭 pian駢騙 long龍壟攏隴嚨朧瓏矓籠聾 beng繃 piao縹飄驃 teng謄騰籐
sai賽鰓 kuo闊擴 lie獵 weng甕 cuan竄 xiu繡鏽 zeng繒贈 nie聶鎳囁齧躡鑷 miu謬 tian闐 za雜臢 huai壞懷 la臘蠟 nan難 niang孃釀 zang贓臟髒 ting聽廳
rang讓 hou鱟 zuan鑽
`
    .match(/\S+/g)!
    .flatMap(entry => {
      // Splits an entry after its Latin letters: `nei內餒` gives the reading `nei` and the
      // characters `內餒`. The empty first place skips the whole match. Each entry needs lowercase
      // letters followed directly by at least one character. For an entry without that shape
      // `exec` returns null, and the destructuring throws while the module loads, so a typing
      // error in the table breaks everything that imports it. Readings write "ü" as `v`, as in
      // `lv` for 呂, and `toPinyin` turns that into `lyu`.
      const [, reading, characters] = /([a-z]+)(.+)/.exec(entry)!;
      // Turns one entry into a pair for each character, here `[內, nei]` and `[餒, nei]`, which
      // `flatMap` joins into one list for the map. Spreading goes by code point, so a character
      // that takes two UTF-16 units stays whole. If a character is listed under two syllables, the
      // later entry wins. `toPinyin` looks here last, after `ordinaryReadings` and
      // `PinyinDictionary`, so a reading added here has no effect on a character that either of
      // them knows. For surnames `surnameReadings` comes first: 單 is `dan` here but `shan` as a
      // surname.
      return [...characters].map((character): [string, string] => [character, reading]);
    }),
);
