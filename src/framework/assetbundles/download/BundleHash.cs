using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;

namespace Vell.Framework.AssetBundles;

/// <summary>Tells versions of a bundle apart and shows damage: the first half of the file's SHA-256.</summary>
public readonly record struct BundleHash(UInt128 Value)
{
    /// <summary>False for that of no bundle.</summary>
    public bool IsValid => Value != 0;

    public static BundleHash Of(ReadOnlySpan<byte> content)
    {
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(content, hash);
        return new(BinaryPrimitives.ReadUInt128BigEndian(hash));
    }

    /// <summary>Not valid for anything but hexadecimal digits.</summary>
    public static BundleHash Parse(string? text) =>
        UInt128.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value) ? new(value) : default;

    /// <summary>32 hexadecimal digits.</summary>
    public override string ToString() => Value.ToString("x32", CultureInfo.InvariantCulture);
}
