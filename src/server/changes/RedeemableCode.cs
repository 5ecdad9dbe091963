namespace Vell.Server.Changes;

/// <summary>What a code brings.</summary>
public sealed class RedeemableCode
{
    /// <summary>Each player may redeem it once; otherwise the first one takes it.</summary>
    public bool IsShared { get; set; }

    /// <summary>The product that it was given away for, if any.</summary>
    public string Sku { get; set; } = "";

    public int BasicCurrency { get; set; }
    public int PremiumCurrency { get; set; }

    /// <summary>The ids of what lies in "ScriptableObjects/BaseLoot".</summary>
    public List<string> LootBoxes { get; set; } = [];
}
