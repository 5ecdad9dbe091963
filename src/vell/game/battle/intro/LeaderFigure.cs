using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Has a figure look and sound like the hero who leads the player's team.</summary>
public sealed class LeaderFigure : Component
{
    [Inject] readonly IAssetRetrievalService assets = null!;
    [InjectOptional] readonly IEncounterInstance? encounter;

    /// <summary>Vell stands for a team that nobody leads, and for a hero without a figure.</summary>
    internal static SkeletonData RigOf(EncounterTeam team, IAssetRetrievalService assets) =>
        LeaderOf(team) is { ComplexWeakAsset: { HasAssetPath: true } figure } && assets.LoadAssetFromWeakReference<SkeletonData>(figure) is { } own
            ? own : World.Current.Resources.Load<SkeletonData>("fighters/vell");

    /// <summary>Before anybody listens to the player: another drawing brings another one.</summary>
    protected override void Created()
    {
        if (encounter == null || LeaderOf(encounter.LeftTeam) is not { } leader) return;
        Get<SkeletonAnimation>()!.Data = RigOf(encounter.LeftTeam, assets);
        if (World.Resources.TryLoad<SceneObject>("Templates/IntroFigures/" + leader.BaseID)?.Get<BattleIntroArtInfo>() is not { } own) return;
        var sounds = Get<BattleIntroArtInfo>()!;
        (sounds.winClip, sounds.loseClip) = (own.winClip, own.loseClip);
    }

    static ICharacterBase? LeaderOf(EncounterTeam team) => team.Characters is [{ CharacterRecipe: var leader }, ..] ? leader.Representation.CharacterBase : null;
}
