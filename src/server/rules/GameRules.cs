using System.Globalization;
using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Game.Model;
using Vell.Game.Shop;

namespace Vell.Server.Rules;

/// <summary>The heroes, aliens and crystals that exist in the game's content, and their costs. Read-only and thread-safe.</summary>
public sealed class GameRules
{
    readonly VellScriptableDatabase database;

    /// <summary>Takes some time, and must be called on the world's thread.</summary>
    public GameRules(World world)
    {
        database = new(world, new ReleaseBuildService());
        Constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        Challenges = new(world);
        Galaxies = new(world);
        Store = world.Resources.Load<LocalStoreScriptable>(LocalStoreScriptable.Path);
    }

    public GameConstantsScriptable Constants { get; }
    public ChallengeOffers Challenges { get; }
    public Galaxies Galaxies { get; }
    public LocalStoreScriptable Store { get; }

    /// <summary>Null if the game no longer contains the hero, which players may still own.</summary>
    public ICharacterBase? FindCharacter(string baseId) => database.AllCharacterBaseList.GetValueOrDefault(baseId);

    /// <inheritdoc cref="FindCharacter"/>
    public IAlienBase? FindAlien(string baseId) => database.AllAlienBaseList.GetValueOrDefault(baseId);
    public bool HasCharacter(string baseId) => database.AllCharacterBaseList.ContainsKey(baseId);
    public bool HasLootBox(string baseId) => database.AllLootBaseList.ContainsKey(baseId);

    /// <param name="archetypeId">The index of one of the alien's forms.</param>
    public bool HasAlien(string baseId, string archetypeId) => database.AllAlienBaseList.TryGetValue(baseId, out var alien)
        && int.TryParse(archetypeId, NumberStyles.None, CultureInfo.InvariantCulture, out int archetype) && archetype < alien.ArchetypeCount;
}
