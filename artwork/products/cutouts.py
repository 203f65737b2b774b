"""What becomes of a picture without backdrop."""
from PIL import Image, ImageChops, ImageDraw, ImageFilter


def lifted(cutout):
    """Keeps the thing as it is, and makes its shadow light, warm and gone before the picture's edge."""
    cover = cutout.getchannel('A')
    thing = cover.point(lambda alpha: 255 if alpha > 235 else 0).filter(ImageFilter.MaxFilter(5))
    margin, frame = cutout.width // 20, Image.new('L', cutout.size)
    ImageDraw.Draw(frame).rectangle([margin, margin, cutout.width - margin - 1, cutout.height - margin - 1], fill=255)
    shade = Image.new('RGBA', cutout.size, (58, 46, 34, 0))
    shade.putalpha(ImageChops.multiply(cover.point(lambda alpha: alpha * .5), frame.filter(ImageFilter.GaussianBlur(cutout.width / 43))))
    return Image.composite(cutout, shade, thing)


def edges(cutout):
    return cutout.getchannel('A').point(lambda alpha: 255 if alpha > 200 else 0).getbbox()


def alone(cutout):
    """The thing in a square so large that its corners stay within a disc."""
    cutout = lifted(cutout)
    left, top, right, foot = edges(cutout)
    side = round(max(right - left, foot - top) * 1.42)
    x, y = (left + right - side) // 2, (top + foot - side) // 2
    return cutout.crop((x, y, x + side, y + side))
