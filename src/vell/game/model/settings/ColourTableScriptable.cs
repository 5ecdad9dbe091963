namespace Vell.Game.Model;

public enum HealthEffectType
{
    Damage,
    Heal,
}

/// <summary>The colours of star tiers and of numbers that float up in battle.</summary>
public sealed class ColourTableScriptable : Asset
{
    static readonly Color Green = new(0, 1, 0), Red = new(1, 0, 0);

    public List<Color> ColoursForTier = [];
    public List<DamageTypeColour> TileColours = [];
    [Authored] internal Color healedNumber = Green;
    [Authored] internal Color damagedNumber = Red;

    // While a number is shown, its animation blends between its colour and its tint.
    [Authored] internal Color healedNumberTint = Red;
    [Authored] internal Color damagedNumberTint = Color.White;

    // Text styles that replace the outlines and shadows derived from the colours, for example { "OutlineColor": "#102030" } in a content file.
    [Authored] internal TextStyle? damagedTintMaterial, healedTintMaterial;
    [Authored] internal TextStyle? damagedBaseMaterial, healedBaseMaterial;
    [Authored] internal TextStyle? defaultDamageNumberMaterial;

    [Authored] internal List<Color> staminaRestoreColourTable = [];
    [Authored] internal List<Color> staminaDrainColourTable = [];

    public TextStyle? DefaultDamageMaterial => defaultDamageNumberMaterial;

    public Color GetTierColour(int tier) => ColoursForTier[tier - 1];

    public Color GetDamageColour(HealthEffectType healthType) => healthType == HealthEffectType.Heal ? healedNumber : damagedNumber;

    /// <summary>Returns white if the table lacks the type of attack.</summary>
    public Color GetDamageColour(TorkSequenceType forType, HealthEffectType healthType)
    {
        foreach (var colour in TileColours)
            if (colour.DamageType == forType) return healthType == HealthEffectType.Heal ? colour.HealedColour : colour.DamagedColour;
        return Color.White;
    }

    public Color GetDamageTint(HealthEffectType healthType) => healthType == HealthEffectType.Heal ? healedNumberTint : damagedNumberTint;
    public TextStyle? GetDamageTintMaterial(HealthEffectType healthType) => healthType == HealthEffectType.Heal ? healedTintMaterial : damagedTintMaterial;
    public TextStyle? GetDamageBaseMaterial(HealthEffectType healthType) => healthType == HealthEffectType.Heal ? healedBaseMaterial : damagedBaseMaterial;

    /// <summary>Cycles through the colours of the table as the amount rises.</summary>
    public Color GetStaminaChangeColour(int forAmount, HealthEffectType numberManagerType)
    {
        var table = numberManagerType == HealthEffectType.Heal ? staminaRestoreColourTable : staminaDrainColourTable;
        return table[forAmount % table.Count];
    }
}

/// <summary>The colours of one kind of attack.</summary>
public sealed class DamageTypeColour
{
    [Authored] public Color HealedColour { get; init; } = Color.White;
    [Authored] public Color DamagedColour { get; init; } = Color.White;
    [Authored] public TextStyle? HealedFontMaterial { get; init; }
    [Authored] public TextStyle? DamagedFontMaterial { get; init; }
    [Authored] public TextStyle? HealedTintMaterial { get; init; }
    [Authored] public TextStyle? DamagedTintMaterial { get; init; }
    [Authored] public TorkSequenceType DamageType { get; init; }
}
