using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>Makes teams of any aliens, without owners and heroes.</summary>
public sealed class Teams
{
    readonly GameConstantsScriptable constants;

    public Teams(Resources resources)
    {
        Resources = resources;
        // Loading needs a world, but what is loaded outlives it.
        using var world = new World { Resources = resources };
        constants = resources.Load<GameConstantsScriptable>("GameConstants");
        Aliens = resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork");
    }

    public Resources Resources { get; }

    /// <summary>All that can be collected, in a stable order.</summary>
    public IReadOnlyList<AlienBaseScriptable> Aliens { get; }

    public int IndexOf(string baseId) => Enumerable.Range(0, Aliens.Count).First(i => Aliens[i].BaseID == baseId);

    /// <summary>As many stars as aliens of that level usually have.</summary>
    public int StarsFor(int level) => constants.GetTorkStarTierForDifficultyRating(level);

    public MutableEncounterInstance Encounter(Bout bout)
    {
        using var world = new World { Resources = Resources };
        var profile = Resources.Load<AIProfile>("ScriptableObjects/AI/Profile" + bout.Manner);
        var swaps = new AiSwapInfo { SwapsByHealth = true, HealthSwapMilestones = [.66f, .33f] };
        // The leader himself stays at the edge of the ring.
        var leader = new CombatCharacterInstanceRecipe(null!, [.. bout.Opponents.Select(_ => profile)], swaps);
        return new()
        {
            EncounterSource = new EncounterSourceAdHoc(null!, null!),
            LeftTeam = new(0, [], bout.Players.Select(Recipe)),
            RightTeam = new(0, [leader], bout.Opponents.Select(Recipe)),
        };
    }

    AlienInstanceRecipe Recipe(Fighter fighter)
    {
        var alien = Aliens[fighter.Alien];
        return new()
        {
            Representation = new AlienRepresentation(alien.BaseID, "", "", alien),
            Progress = new AlienProgress(fighter.Stars, fighter.Level, xp: 0, fighter.Form.ToString()),
            Stats = new AlienStats.Factory(constants).Create(alien, fighter.Stars, fighter.Level, characterInstance: null),
        };
    }
}
