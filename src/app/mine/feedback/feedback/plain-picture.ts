/**
 * Pictures with more pixels are made smaller, since some phones can't draw them. The text in a long
 * screenshot stays readable.
 */
const mostPixels = 16_000_000;

/**
 * Returns a copy of the picture without the place, time and device that cameras write into their files. The
 * copy has another file name, because the old one often contains the time. Returns `undefined` for a file
 * that can't be shown.
 */
export async function plainPicture(file: File): Promise<File | undefined> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    const { naturalWidth, naturalHeight } = image;
    const scale = Math.min(1, Math.sqrt(mostPixels / (naturalWidth * naturalHeight)));
    const canvas = document.createElement('canvas');
    canvas.width = Math.floor(naturalWidth * scale);
    canvas.height = Math.floor(naturalHeight * scale);
    const context = canvas.getContext('2d')!;
    const type = file.type === 'image/png' ? file.type : 'image/jpeg';
    if (type === 'image/jpeg') {
      // JPEG has no transparency and would turn it into black.
      context.fillStyle = 'white';
      context.fillRect(0, 0, canvas.width, canvas.height);
    }
    // If the camera has stored the photo sideways, `drawImage` turns it upright.
    context.drawImage(image, 0, 0, canvas.width, canvas.height);
    const drawn = await new Promise<Blob | null>(done => canvas.toBlob(done, type, 0.9));
    return drawn ? new File([drawn], 'picture', { type }) : undefined;
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}
