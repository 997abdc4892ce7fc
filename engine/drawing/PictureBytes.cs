namespace Tumble.Drawing;

/// <summary>
/// A picture's file for the unpacker, which takes what is missing at the end for zeros, and may look for more among them for ever. Here it
/// fails at once.
/// </summary>
sealed class PictureBytes(byte[] file, int start, int length) : MemoryStream(file, start, length, writable: false)
{
    public PictureBytes(byte[] file) : this(file, 0, file.Length)
    {
    }

    public override int ReadByte() => base.ReadByte() is >= 0 and var next ? next : throw new InvalidDataException("it is cut off");
}
