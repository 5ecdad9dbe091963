using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;

namespace Vell.Framework.AssetBundles;

/// <summary>Identifies the version of a bundle and detects corruption. Consists of the first half of the file's SHA-256 hash.</summary>
public readonly record struct BundleHash(UInt128 Value)
{
    /// <summary>False for the default value, which stands for a missing bundle.</summary>
    public bool IsValid => Value != 0;

    public static BundleHash Of(ReadOnlySpan<byte> content)
    {
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(content, hash);
        return new(BinaryPrimitives.ReadUInt128BigEndian(hash));
    }

    /// <summary>Returns an invalid hash if the text isn't a hexadecimal number.</summary>
    public static BundleHash Parse(string? text) =>
        UInt128.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value) ? new(value) : default;

    /// <summary>32 hexadecimal digits.</summary>
    public override string ToString() => Value.ToString("x32", CultureInfo.InvariantCulture);
}
