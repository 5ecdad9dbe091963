namespace Vell.Game.Battle;

/// <summary>
/// How an ability looks. Its picture, the one on its door, pops up over who uses it; then it flies at the opponent, or lands with the blow.
/// </summary>
public sealed class AbilityArt : Component
{
    const string AnnouncementPath = "Templates/Effects/Announcement";

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly Instantiator instantiator = null!;

    [Authored] public ShotPath Path;

    /// <summary>What flies, where it is something else than on the door.</summary>
    [Authored] public Sprite? Shot;

    /// <summary>Of the picture in flight, in pixels of the art kit.</summary>
    [Authored] public float Size = 150;

    /// <summary>Degrees that it rolls forwards on its way.</summary>
    [Authored] public float Spin;

    /// <summary>Degrees that bring the drawn picture into the direction of flight.</summary>
    [Authored] public float Turn;

    public Sprite? Picture { get; private set; }

    protected override void Created() => Get<VellAbility>()!.OnStart += Announce;

    void Announce()
    {
        var ability = Get<VellAbility>()!;
        Picture = ability.AbilitySprite;
        if (combatSystem.GetCharacterControllerForSide(ability.Side)?.Get<FighterPicture>() is not { } caster) return;
        caster.Get<VellCharacterBattleController>()!.SkeletalAnimation.Get<FighterVoice>()?.Call();
        var announcement = instantiator.Copy<AbilityPicture>(World.Resources.Load<SceneObject>(AnnouncementPath), caster.Transform.Parent);
        announcement.Transform.Position = caster.Feet;
        announcement.Show(Picture, isMirrored: false);
    }
}

/// <summary>The way that a shot takes.</summary>
public enum ShotPath
{
    Straight,

    /// <summary>In a high curve.</summary>
    Thrown,

    /// <summary>Along the ground.</summary>
    Ground,

    /// <summary>Down from the sky.</summary>
    Falling,
}
