namespace Vell.Server.Changes;

/// <summary>The rewards of a code.</summary>
public sealed class RedeemableCode
{
    /// <summary>Whether every player can redeem the code once. If false, only the first player can.</summary>
    public bool IsShared { get; set; }

    /// <summary>The SKU of the product with which the code was given away, if any.</summary>
    public string Sku { get; set; } = "";

    public int BasicCurrency { get; set; }
    public int PremiumCurrency { get; set; }

    /// <summary>The IDs of crystals from "ScriptableObjects/BaseLoot".</summary>
    public List<string> LootBoxes { get; set; } = [];
}
