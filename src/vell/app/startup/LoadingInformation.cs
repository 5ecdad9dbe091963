using Kestra.Vantrel.Util;

namespace Vell.App;

/// <summary>Progress that is filled in by hand. Until a part of the bar is given to it, the bar stays empty.</summary>
public sealed class LoadingInformation : ILoadingInformation
{
    public DiscernibleStruct<float> LoadingPercentage { get; } = new(0);
    public DiscernibleClass<string> LoadingMessage { get; } = new("");
    public float MinLoadPercentageDisplay { get; set; }
    public float MaxLoadPercentageDisplay { get; set; }

    IDiscernibleValue<float> ILoadingInformation.LoadingPercentage => LoadingPercentage;
    IDiscernibleValue<string> ILoadingInformation.LoadingMessage => LoadingMessage;
}
