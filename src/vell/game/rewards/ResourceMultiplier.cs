using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Rewards;

/// <summary>
/// Temporary multipliers for rewards, each of which applies until its lens is finished. They are multiplied with each other; without any, the result is 1.
/// A new one is 0 until its holder sets it.
/// </summary>
public sealed class ResourceMultiplier
{
    readonly Dictionary<CurrencyType, LensManager<MutableLens<float>, float>> currencyLenses =
        Enum.GetValues<CurrencyType>().ToDictionary(type => type, _ => Create());
    readonly LensManager<MutableLens<float>, float> xpMultiplier = Create();

    public MutableLens<float> RequestCurrencyMultiplierLens(CurrencyType currencyType) => currencyLenses[currencyType].CreateLens();
    public float GetCurrencyMultiplier(CurrencyType currencyType) => currencyLenses[currencyType].MultiplyLensValues();

    public MutableLens<float> RequestXPMultiplierLens() => xpMultiplier.CreateLens();
    public float GetXPMultiplier() => xpMultiplier.MultiplyLensValues();

    static LensManager<MutableLens<float>, float> Create() => new(defaultValue: 0);
}
