using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Makes a figure look and sound like the hero who leads the player's team.</summary>
public sealed class LeaderFigure : Component
{
    [Inject] readonly IAssetRetrievalService assets = null!;
    [InjectOptional] readonly IEncounterInstance? encounter;

    /// <summary>Returns the rig of the team's hero, or Vell's if the team has no hero or the hero has no figure.</summary>
    internal static SkeletonData RigOf(EncounterTeam team, IAssetRetrievalService assets) =>
        LeaderOf(team) is { ComplexWeakAsset: { HasAssetPath: true } figure } && assets.LoadAssetFromWeakReference<SkeletonData>(figure) is { } rig
            ? rig : World.Current.Resources.Load<SkeletonData>("fighters/vell");

    /// <summary>Must run before other components attach handlers to the animation player: new skeleton data replace the player.</summary>
    protected override void Created()
    {
        if (encounter == null || LeaderOf(encounter.LeftTeam) is not { } leader) return;
        Get<SkeletonAnimation>()!.Data = RigOf(encounter.LeftTeam, assets);
        if (World.Resources.TryLoad<SceneObject>("Templates/IntroFigures/" + leader.BaseID)?.Get<BattleIntroArtInfo>() is not { } leaderSounds) return;
        var sounds = Get<BattleIntroArtInfo>()!;
        (sounds.winClip, sounds.loseClip) = (leaderSounds.winClip, leaderSounds.loseClip);
    }

    static ICharacterBase? LeaderOf(EncounterTeam team) => team.Characters is [{ CharacterRecipe: var leader }, ..] ? leader.Representation.CharacterBase : null;
}
