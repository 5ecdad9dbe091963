using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>Makes teams of any aliens, without owners and heroes.</summary>
public sealed class Teams(Resources resources)
{
    readonly GameConstantsScriptable constants = resources.Load<GameConstantsScriptable>("GameConstants");

    /// <summary>All that can be collected, in a stable order.</summary>
    public IReadOnlyList<AlienBaseScriptable> Aliens { get; } = resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork");

    /// <summary>As many stars as aliens of that level usually have.</summary>
    public int StarsFor(int level) => constants.GetTorkStarTierForDifficultyRating(level);

    public AlienInstanceRecipe Recipe(AlienBaseScriptable alien, int level, int stars, string form) => new()
    {
        Representation = new AlienRepresentation(alien.BaseID, "", "", alien),
        Progress = new AlienProgress(stars, level, xp: 0, form),
        Stats = new AlienStats.Factory(constants).Create(alien, stars, level, characterInstance: null),
    };

    /// <param name="manner">How the computer plays its side, like "Steady".</param>
    public MutableEncounterInstance Encounter(
        IEnumerable<AlienInstanceRecipe> players, IEnumerable<AlienInstanceRecipe> opponents, string manner)
    {
        var enemies = opponents.ToList();
        var profile = resources.Load<AIProfile>("ScriptableObjects/AI/Profile" + manner);
        // The leader himself stays at the edge of the ring.
        var leader = new CombatCharacterInstanceRecipe(null!, [.. enemies.Select(_ => profile)], SwapsAtMarks());
        return new() { EncounterSource = new EncounterSourceAdHoc(null!, null!), LeftTeam = new(0, [], players), RightTeam = new(0, [leader], enemies) };
    }

    static AiSwapInfo SwapsAtMarks() => new() { SwapsByHealth = true, HealthSwapMilestones = [.66f, .33f] };
}
