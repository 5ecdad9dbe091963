namespace Vell.Game.Model;

/// <summary>An ability of aliens. Its cost and its name can differ for each star tier.</summary>
public sealed class VellAbilityScriptable : Asset
{
    [Authored] internal IReadOnlyList<AbilityDescriptors> descriptors = [];

    /// <summary>The template of the ability's logic in battle.</summary>
    [Authored] public TemplateObjectResource AbilityLogic { get; init; } = new();
    [Authored] public Sprite? Visual { get; init; }

    /// <summary>The charge that the player needs to use the ability.</summary>
    [Authored] public int ChargeAmount { get; init; }

    /// <summary>How long the computer needs to charge the ability, in seconds.</summary>
    [Authored] public float EnemyAbilityChargeRate { get; init; } = 3;

    /// <summary>Arena only: the colour of the tiles that charge the ability.</summary>
    [Authored] public TileColor ChargeColor { get; init; }

    /// <summary>Arena only: when the ability may be used.</summary>
    [Authored] public EquipmentUsage Usage { get; init; } = new();

    public string GetNameLocalizationIdForTier(int tier) => DescriptorForTier(tier)?.AbilityNameLocalizationId ?? "";
    public string GetDescriptionLocalizationIdForTier(int tier) => DescriptorForTier(tier)?.AbilityDescriptionLocalizationID ?? "";
    public int GetChargeAmountForTier(int tier) => DescriptorForTier(tier)?.ChargeAmount ?? ChargeAmount;
    public float GetEnemyChargeRateForTier(int tier) => DescriptorForTier(tier)?.EnemyAbilityChargeRate ?? EnemyAbilityChargeRate;

    AbilityDescriptors? DescriptorForTier(int tier) => descriptors.Count > 0 ? descriptors.ForTier(tier) : null;
}

/// <summary>The texts and the cost of an ability at one star tier.</summary>
public sealed class AbilityDescriptors
{
    [Authored] internal string abilityNameLocalizationID = "";
    [Authored] public string AbilityDescriptionLocalizationID { get; init; } = "";
    [Authored] public int ChargeAmount { get; init; }

    /// <inheritdoc cref="VellAbilityScriptable.EnemyAbilityChargeRate"/>
    [Authored] public float EnemyAbilityChargeRate { get; init; }

    public string AbilityNameLocalizationId => abilityNameLocalizationID;
}
