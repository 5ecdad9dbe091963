using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Has a figure look and sound like the hero who leads the player's team.</summary>
public sealed class LeaderFigure : Component
{
    const string Folder = "fighters/", Vell = "vell";

    [InjectOptional] readonly IEncounterInstance? encounter;

    /// <summary>Vell stands for a team that nobody leads, and for a hero without a figure.</summary>
    internal static SkeletonData RigOf(EncounterTeam team, Resources resources) =>
        resources.TryLoad<SkeletonData>(Folder + IdOf(team)) ?? resources.Load<SkeletonData>(Folder + Vell);

    /// <summary>Before anybody listens to the player: another drawing brings another one.</summary>
    protected override void Created()
    {
        if (encounter == null) return;
        Get<SkeletonAnimation>()!.Data = RigOf(encounter.LeftTeam, World.Resources);
        if (World.Resources.TryLoad<SceneObject>("Templates/IntroFigures/" + IdOf(encounter.LeftTeam))?.Get<BattleIntroArtInfo>() is not { } own) return;
        var sounds = Get<BattleIntroArtInfo>()!;
        (sounds.winClip, sounds.loseClip) = (own.winClip, own.loseClip);
    }

    static string IdOf(EncounterTeam team) =>
        team.Characters is [{ CharacterRecipe: var leader }, ..] ? leader.Representation.CharacterBase.BaseID : Vell;
}
