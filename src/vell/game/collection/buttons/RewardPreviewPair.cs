namespace Vell.Game.Collection;

/// <summary>Previews one possible reward. A set of a hero and an alien has a card for each.</summary>
public sealed class RewardPreviewPair : Component
{
    [Authored] public RewardPreviewCard card = null!;
    [Authored] public RewardPreviewCard secondCard = null!;

    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;

    public void Configure(IUIItemResource item, int level, int tier)
    {
        var set = item as SetBaseScriptable;
        card.Configure(set == null ? item : scriptableDatabase.AllCharacterBaseList[set.CharacterID], level, tier, picture: GetRandomBadge(item));
        secondCard.Object.SetActive(set != null);
        if (set != null) secondCard.Configure(scriptableDatabase.AllAlienBaseList[set.TorkID], level, tier);
    }

    public void Clean()
    {
        card.Clean();
        secondCard.Clean();
    }

    /// <summary>Returns the badge of a random form of the alien: as a reward, it can have any of them. Null for other items.</summary>
    WeakAssetReference? GetRandomBadge(IUIItemResource item) =>
        item is IAlienBase alien ? alien.GetArchetypeBadge($"{World.Random.Range(0, alien.ArchetypeCount)}") : null;
}
