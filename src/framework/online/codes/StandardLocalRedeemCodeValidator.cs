namespace Vell.Framework.Online;

public static class CodeRedeemUtil
{
    /// <summary>Without letters and digits that look alike.</summary>
    public const string StandardCharacterWhiteList = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
}

/// <summary>Tells what can't be a code before anybody is asked about it.</summary>
public sealed class StandardLocalRedeemCodeValidator(int minCodeLength, int maxCodeLength, string characterWhiteList)
{
    public string CharacterWhiteList => characterWhiteList;
    public int MinCodeLength => minCodeLength;
    public int MaxCodeLength => maxCodeLength;

    public bool IsCodeValid(string code) =>
        code.Length >= minCodeLength && code.Length <= maxCodeLength && !code.AsSpan().ContainsAnyExcept(characterWhiteList);
}
