namespace Vell.Game.WorldMap;

/// <summary>The picture of a reward with a text that tells its chance.</summary>
public readonly record struct RewardChanceUIComp(IWeakAssetReference? asset, string descriptor);
