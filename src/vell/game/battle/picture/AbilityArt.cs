using Vell.Game.Menu;

namespace Vell.Game.Battle;

/// <summary>
/// The look of an ability: its colour, its particles ("crumbs"), and how the icon from its button flies at the opponent or lands with the blow.
/// Lengths are pixels of the art kit.
/// </summary>
public sealed class AbilityArt : Component
{
    const string AnnouncementPath = "Templates/Effects/Announcement", DashPath = "Templates/Effects/Dash", GiftPath = "Templates/Effects/Gift";

    /// <summary>For how many seconds the icon is shown over the fighter that uses the ability.</summary>
    const float AnnouncementTime = .7f;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly EffectPool effects = null!;

    [Authored] public Color Color = Palette.Amber;

    /// <summary>The sprite of the particles that the ability scatters.</summary>
    [Authored] public Sprite Crumb = null!;

    /// <summary>Tints crumbs whose sprite has no colour of its own.</summary>
    [Authored] public Color CrumbColor = Color.White;

    /// <summary>The scale of the effect where the ability hits.</summary>
    [Authored] public float Weight = 1;

    /// <summary>How the icon moves in a melee attack.</summary>
    [Authored] public BlowMotion Blow;

    [Authored] public ShotPath Path;

    /// <summary>The sprite that flies. If null, the ability's icon flies.</summary>
    [Authored] public Sprite? Shot;

    /// <summary>How many sprites fly together.</summary>
    [Authored] public int Count = 1;

    [Authored] public float Size = 150;

    /// <summary>The share of its size that the shot has at the start.</summary>
    [Authored] public float StartSize = .6f;

    /// <summary>By how many degrees the shot rolls forwards on its way.</summary>
    [Authored] public float Spin;

    /// <summary>By how many degrees to rotate the sprite so that it points in the direction of flight.</summary>
    [Authored] public float Turn;

    /// <summary>How far the shot sways up and down.</summary>
    [Authored] public float Sway;

    /// <summary>The share of its width that the shot loses at each beat, like a flapping wing or something that turns.</summary>
    [Authored] public float Flap;

    DashTrail? dash;

    /// <summary>The ability's icon. Null until the ability has started.</summary>
    public Sprite? Picture { get; private set; }

    /// <summary>Shows that a fighter gets a buff from this ability.</summary>
    public void ShowBuffArrival(VellCharacterBattleController fighter)
    {
        var ability = Get<VellAbility>()!;
        if (fighter.Get<FighterPicture>() is not { } target || GetCaster(ability) is not { } caster) return;
        // An attack has already shown its way to the opponent, so its icon needn't fly there again.
        bool comesFromCaster = fighter.Side != ability.Side && !ability.AbilityTags.Contains(AbilityTag.Attack);
        var effect = effects.Show(GiftPath, target);
        effect.Get<AbilityPicture>()!.Show(this, Picture);
        effect.GetInChildren<BuffArrivalPicture>()!.Fall(comesFromCaster ? caster.Feet - target.Feet : default);
    }

    /// <summary>Ends the trail behind the running fighter, because it has arrived.</summary>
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
        if (GetCaster(ability) is not { } caster) return;
        caster.Get<VellCharacterBattleController>()!.SkeletalAnimation.Get<FighterVoice>()?.Call();
        caster.MoveNumbersAside(AnnouncementTime);
        effects.Show(AnnouncementPath, caster).Get<AbilityPicture>()!.Show(this, Picture);
        if (!ability.AbilityTags.Contains(AbilityTag.Melee)) return;
        dash = effects.Show(DashPath, caster).Get<DashTrail>()!;
        dash.Begin(this, direction: ability.Side == Side.Left ? 1 : -1);
    }

    FighterPicture? GetCaster(VellAbility ability) => combatSystem.GetCharacterControllerForSide(ability.Side)?.Get<FighterPicture>();
}

/// <summary>The path of a shot.</summary>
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

    /// <summary>Floats above the opponent and rains on it.</summary>
    Above,
}
