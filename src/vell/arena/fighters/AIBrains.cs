namespace Vell.Arena;

/// <summary>A match that the computer makes: how many tiles, and of which kind.</summary>
public readonly record struct AIMatchInfo(int timesMatched, VellTileData tileMatched);

/// <summary>Chooses the matches of a leader whom the computer plays.</summary>
public sealed class AIBrains(IAIProfile aiProfile, ICombatTeam combatTeam)
{
    const int MatchesInATurn = 3, SmallestMatch = 3, LargestMatch = 4;

    public IAIProfile AiProfile => aiProfile;

    /// <summary>Creates random matches of tiles that attack and that the fighting alien brings.</summary>
    public IReadOnlyList<AIMatchInfo> CreateMatches()
    {
        var tiles = combatTeam.CurrentCombatTorkInstance.Current!.Representation.AlienBase.AlienTiles.Where(CVXMatchProcessor.Attacks).ToList();
        if (tiles.Count == 0) return [];
        var random = World.Current.Random;
        return [.. Enumerable.Range(0, MatchesInATurn).Select(
            _ => new AIMatchInfo(random.Range(SmallestMatch, LargestMatch + 1), tiles[random.Range(0, tiles.Count)]))];
    }

    public sealed class Factory : Factory<IAIProfile, AIBrains>;
}
