namespace Vell.Game.Services;

public interface IGooglePlayApiKeySource
{
    /// <summary>The store's public key for this program.</summary>
    string GoogleApiKey { get; }
}

public sealed class GRBGooglePlayApiKeySource : IGooglePlayApiKeySource
{
    public string GoogleApiKey => PlatformSettings.Current.storePublicKey;
}
