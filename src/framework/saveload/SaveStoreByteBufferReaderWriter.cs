/*
 * Keeps a save file encrypted with AES-GCM under the key from the config. WriteByteBuffer fills
 * the header and the encrypted data into one reused array and hands it to DurableFile.
 * TryReadByteBuffer goes the other way through Read and turns each exception into a result for the
 * caller. Both directions use the helpers Nonce and Tag, so the layout is defined once.
 */
using System.Security.Cryptography;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Reads and writes encrypted files, which consist of a magic number, a nonce, an authentication tag and the encrypted data. A file with a single
/// wrong bit, or written with another key, is rejected.
/// </summary>
public sealed class SaveStoreByteBufferReaderWriter(ISaveStackConfigMapper config) : IFileByteBufferReaderWriter
{
    // All lengths are in bytes.
    const int NonceLength = 12;
    const int TagLength = 16;
    const int MaxFileLength = 64 << 20;

    static ReadOnlySpan<byte> MagicNumber => "VSF1"u8;
    /// <summary>
    /// 4 + 12 + 16 = 32 bytes, so the encrypted data starts at offset 32.
    /// </summary>
    static readonly int HeaderLength = MagicNumber.Length + NonceLength + TagLength;

    /// <summary>
    /// Reused by each write and only ever grown, so it can be longer than the current file. Writes
    /// on the same instance must not overlap.
    /// </summary>
    byte[] fileBytes = [];

    public FileLoadResult TryReadByteBuffer(string filePath, out IMutableByteBuffer? buffer)
    {
        buffer = null;
        try
        {
            if (!File.Exists(filePath)) return FileLoadResult.FileNotFound;
            buffer = new MutableByteBuffer(Read(filePath), deepCopy: false);
            return FileLoadResult.Success;
        }
        catch (Exception error)
        {
            string reason = error is AuthenticationTagMismatchException ? "it is damaged, or was saved with another encryption key than the one in this folder" : error.Message;
            Log.Current.Warning($"SAVE: Exception while loading file '{filePath}': {reason}");
            // An access error says nothing about the content, so it is kept apart from a corrupt
            // file.
            return DurableFile.IsAccessError(error) ? FileLoadResult.FileUnavailable : FileLoadResult.FileCorrupt;
        }
    }

    public void WriteByteBuffer(string filePath, IByteBuffer buffer)
    {
        int length = HeaderLength + buffer.LengthOfData;
        if (fileBytes.Length < length) fileBytes = new byte[length];
        var file = fileBytes.AsSpan(0, length);
        MagicNumber.CopyTo(file);
        // GCM must not use a nonce twice with the same key, so each write draws a new one.
        RandomNumberGenerator.Fill(Nonce(file));
        using var cipher = new AesGcm(config.EncryptionKey, TagLength);
        cipher.Encrypt(Nonce(file), buffer.GetAllBytes().AsSpan(0, buffer.LengthOfData), file[HeaderLength..], Tag(file), MagicNumber);
        DurableFile.Write(filePath, file);
    }

    public void EraseByteBuffer(string filePath) => File.Delete(filePath);

    byte[] Read(string filePath)
    {
        long length = new FileInfo(filePath).Length;
        // Checked before the file is loaded. Exactly 32 bytes is valid and gives empty data; fewer
        // would make the data length negative.
        if (length < HeaderLength || length > MaxFileLength) throw new FormatException($"A save file cannot have {length} bytes");

        var file = File.ReadAllBytes(filePath).AsSpan();
        byte[] data = new byte[file.Length - HeaderLength];
        using var cipher = new AesGcm(config.EncryptionKey, TagLength);
        // The magic number is covered by the tag, so a change to it fails here too.
        cipher.Decrypt(Nonce(file), file[HeaderLength..], Tag(file), data, file[..MagicNumber.Length]);
        return data;
    }

    static Span<byte> Nonce(Span<byte> file) => file.Slice(MagicNumber.Length, NonceLength);
    static Span<byte> Tag(Span<byte> file) => file.Slice(MagicNumber.Length + NonceLength, TagLength);
}
