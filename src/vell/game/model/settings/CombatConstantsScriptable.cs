namespace Vell.Game.Model;

/// <summary>
/// The pace of a battle. Times are in seconds. Each pair of a minimum and a maximum is a range, in which <see cref="CombatSpeed"/> selects the value.
/// </summary>
public sealed class CombatConstantsScriptable : Asset
{
    // Arena only: the pause between two hits of an attack.
    public float MinGrindInterval = 1 / 3f;
    public float MaxGrindInterval = 1;

    // How long the number of a hit is shown.
    public float MinDamageNumbersDuration = .5f;
    public float MaxDamageNumbersDuration = 1.502f;

    // How long the number moves in that time.
    public float MinDamageNumbersTweenDuration = .25f;
    public float MaxDamageNumbersTweenDuration = .75f;

    // Arena only: the length of pauses in the course of a match.
    public float MinBaseCombatDelay = .5f;
    public float MaxBaseCombatDelay = 1;

    /// <summary>Seconds that a hit adds to the shaking.</summary>
    public float HitShakeTimeIncrease = .25f;
    public float HitShakeMaxTime = 1;

    /// <summary>How far the picture jumps to either side.</summary>
    public float ShakeIntensity = .49f;
    public float DelayBetweenShake = .13f;

    /// <summary>Between 0 (slow) and 1 (fast).</summary>
    public float CombatSpeed = 1;

    /// <summary>Arena only: the boosts that every hero has besides those in its slots.</summary>
    public List<CharacterAbilityScriptable> UniversalAbilities = [];

    /// <summary>Arena only: the techniques that every alien knows.</summary>
    public List<VellAbilityScriptable> UniversalTechniques = [];

    /// <summary>Arena only: the points that are needed to win a match.</summary>
    public int ScoreTarget = 3;

    /// <summary>Arena only: the distance from the middle, in steps, at which an alien is out of the ring.</summary>
    public int RingOutDistance = 6;

    /// <summary>Arena only: the file name of the font in which abilities are announced. If empty, the usual font is used.</summary>
    public string AbilityAnnouncementFontAsset = "";

    /// <summary>The outline and shadow of these announcements. If null, the usual ones are used.</summary>
    public TextStyle? AbilityAnnouncementFont;
}
