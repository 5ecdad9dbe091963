using Vell.Framework.Localization;

namespace Vell.Game.Profile;

/// <summary>Converts the server's status codes to texts and to enum members.</summary>
public sealed class StatusCodeHelper(LocalizationService localizationService)
{
    public const string LocCategory = "online_err";
    public const string LocKeyPromptRetry = "prompt_retry";

    /// <summary>Returns the message for the player, with the code for support in the next line.</summary>
    public string GetLocalizedString(int statusCode)
    {
        // The codes from 501 to 505 share one text. The text of code 1, an unknown error, stands in for missing ones.
        string key = statusCode is >= 501 and <= 505 ? "err_501_505" : $"err_{statusCode}";
        if (!localizationService.TryGetLocalizedString(key, LocCategory, out string? text)
            && !localizationService.TryGetLocalizedString("err_1", LocCategory, out text)) text = "# Error #";
        return $"{text}\n({statusCode})";
    }

    /// <summary>Whether the connection, the server or the session failed. The codes from 400 on are about the content of a request.</summary>
    public static bool IsSystemErrorCode(int statusCode) => statusCode is not (int)ProfileStatusCode.Success and < 400;

    public static bool IsSystemErrorCode(ProfileStatusCode statusCode) => IsSystemErrorCode((int)statusCode);

    public bool TryGetStatusCodeForInt(int value, out ProfileStatusCode statusCode)
    {
        bool isKnown = Enum.IsDefined((ProfileStatusCode)value);
        statusCode = isKnown ? (ProfileStatusCode)value : ProfileStatusCode.Unknown;
        return isKnown;
    }

    public ProfileStatusCode GetStatusCodeForInt(int value)
    {
        TryGetStatusCodeForInt(value, out var statusCode);
        return statusCode;
    }
}
