using Kestra.Vantrel.Util;

namespace Vell.App;

/// <summary>Loading progress that is set by hand. The bar stays empty until <see cref="MaxLoadPercentageDisplay"/> is set.</summary>
public sealed class LoadingInformation : ILoadingInformation
{
    public DiscernibleStruct<float> LoadingPercentage { get; } = new(0);
    public DiscernibleClass<string> LoadingMessage { get; } = new("");
    public float MinLoadPercentageDisplay { get; set; }
    public float MaxLoadPercentageDisplay { get; set; }

    IDiscernibleValue<float> ILoadingInformation.LoadingPercentage => LoadingPercentage;
    IDiscernibleValue<string> ILoadingInformation.LoadingMessage => LoadingMessage;
}
