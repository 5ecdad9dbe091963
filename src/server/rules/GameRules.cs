using System.Globalization;
using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Game.Model;
using Vell.Game.Shop;

namespace Vell.Server.Rules;

/// <summary>What the game's own content says exists and costs. Only read, by any thread.</summary>
public sealed class GameRules
{
    readonly VellScriptableDatabase things;

    /// <summary>Takes a while, and the world's thread must be the calling one.</summary>
    public GameRules(World world)
    {
        things = new(world, new ReleaseBuildService());
        Constants = world.Resources.Load<GameConstantsScriptable>("GameConstants");
        Challenges = new(world);
        Galaxies = new(world);
        Store = world.Resources.Load<LocalStoreScriptable>(LocalStoreScriptable.Path);
    }

    public GameConstantsScriptable Constants { get; }
    public ChallengeOffers Challenges { get; }
    public Galaxies Galaxies { get; }
    public LocalStoreScriptable Store { get; }

    /// <summary>Null for what players still own although the game has it no more.</summary>
    public ICharacterBase? FindCharacter(string baseId) => things.AllCharacterBaseList.GetValueOrDefault(baseId);

    /// <inheritdoc cref="FindCharacter"/>
    public IAlienBase? FindAlien(string baseId) => things.AllAlienBaseList.GetValueOrDefault(baseId);
    public bool HasCharacter(string baseId) => things.AllCharacterBaseList.ContainsKey(baseId);
    public bool HasLootBox(string baseId) => things.AllLootBaseList.ContainsKey(baseId);

    /// <param name="archetypeId">The number of one of the alien's forms.</param>
    public bool HasAlien(string baseId, string archetypeId) => things.AllAlienBaseList.TryGetValue(baseId, out var alien)
        && int.TryParse(archetypeId, NumberStyles.None, CultureInfo.InvariantCulture, out int archetype) && archetype < alien.ArchetypeCount;
}
