namespace Vell.Framework.Online;

public static class CodeRedeemUtil
{
    /// <summary>Leaves out letters and digits that look alike.</summary>
    public const string StandardCharacterWhiteList = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
}

/// <summary>Rejects texts that can't be valid codes, before a server is asked.</summary>
public sealed class StandardLocalRedeemCodeValidator(int minCodeLength, int maxCodeLength, string characterWhiteList)
{
    public string CharacterWhiteList => characterWhiteList;
    public int MinCodeLength => minCodeLength;
    public int MaxCodeLength => maxCodeLength;

    public bool IsCodeValid(string code) =>
        code.Length >= minCodeLength && code.Length <= maxCodeLength && !code.AsSpan().ContainsAnyExcept(characterWhiteList);
}
