using Vell.Game.Menu;

namespace Vell.Game.Battle;

/// <summary>
/// How an ability looks: its colour, its crumbs, and how its picture, the one on its door, flies at the opponent or lands with the blow.
/// Lengths are pixels of the art kit.
/// </summary>
public sealed class AbilityArt : Component
{
    const string AnnouncementPath = "Templates/Effects/Announcement", DashPath = "Templates/Effects/Dash", GiftPath = "Templates/Effects/Gift";

    const float SignTime = .7f;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly EffectPool effects = null!;

    [Authored] public Color Color = Palette.Amber;

    /// <summary>What is strewn about.</summary>
    [Authored] public Sprite Crumb = null!;

    /// <summary>For crumbs that are drawn without a colour of their own.</summary>
    [Authored] public Color CrumbColor = Color.White;

    /// <summary>How mighty it looks where it lands.</summary>
    [Authored] public float Weight = 1;

    /// <summary>Of a strike.</summary>
    [Authored] public BlowMotion Blow;

    [Authored] public ShotPath Path;

    /// <summary>What flies, where it is something else than on the door.</summary>
    [Authored] public Sprite? Shot;

    /// <summary>How many fly together.</summary>
    [Authored] public int Count = 1;

    [Authored] public float Size = 150;

    /// <summary>The part of its size that it has at the start.</summary>
    [Authored] public float StartSize = .6f;

    /// <summary>Degrees that it rolls forwards on its way.</summary>
    [Authored] public float Spin;

    /// <summary>Degrees that bring the drawn picture into the direction of flight.</summary>
    [Authored] public float Turn;

    /// <summary>How far it strays up and down.</summary>
    [Authored] public float Sway;

    /// <summary>The part of its width that it loses at each beat, like a wing or something that turns.</summary>
    [Authored] public float Flap;

    DashTrail? dash;

    public Sprite? Picture { get; private set; }

    /// <summary>Shows that a buff of this ability has come to a fighter.</summary>
    public void ShowBuffArrival(VellCharacterBattleController wearer)
    {
        var ability = Get<VellAbility>()!;
        if (wearer.Get<FighterPicture>() is not { } target || Caster(ability) is not { } caster) return;
        // What was thrown at the opponent has shown its way already.
        bool isSent = wearer.Side != ability.Side && !ability.AbilityTags.Contains(AbilityTag.Attack);
        var gift = effects.Show(GiftPath, target);
        gift.Get<AbilityPicture>()!.Show(this, Picture);
        gift.GetInChildren<BuffArrivalPicture>()!.Fall(isSent ? caster.Feet - target.Feet : default);
    }

    /// <summary>The runner has arrived.</summary>
    public void EndDash()
    {
        if (dash.IsAlive()) dash.End();
        dash = null;
    }

    protected override void Created() => Get<VellAbility>()!.OnStart += Announce;
    protected override void Destroyed() => EndDash();

    void Announce()
    {
        var ability = Get<VellAbility>()!;
        Picture = ability.AbilitySprite;
        if (Caster(ability) is not { } caster) return;
        caster.Get<VellCharacterBattleController>()!.SkeletalAnimation.Get<FighterVoice>()?.Call();
        caster.MoveNumbersAside(SignTime);
        effects.Show(AnnouncementPath, caster).Get<AbilityPicture>()!.Show(this, Picture);
        if (!ability.AbilityTags.Contains(AbilityTag.Melee)) return;
        dash = effects.Show(DashPath, caster).Get<DashTrail>()!;
        dash.Begin(this, ability.Side == Side.Left ? 1 : -1);
    }

    FighterPicture? Caster(VellAbility ability) => combatSystem.GetCharacterControllerForSide(ability.Side)?.Get<FighterPicture>();
}

/// <summary>The way that a shot takes.</summary>
public enum ShotPath
{
    Straight,

    /// <summary>In a high curve.</summary>
    Thrown,

    /// <summary>Along the ground.</summary>
    Ground,

    /// <summary>In leaps along the ground.</summary>
    Hopping,

    /// <summary>In loops.</summary>
    Looping,

    /// <summary>Down from the sky.</summary>
    Falling,

    /// <summary>Floats over the opponent and rains on him.</summary>
    Above,
}
