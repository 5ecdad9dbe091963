namespace Vell.Game.Model;

/// <summary>The pace of a battle. Each pair of a smallest and a largest value is one value that <see cref="CombatSpeed"/> chooses.</summary>
public sealed class CombatConstantsScriptable : Asset
{
    public float MinGrindInterval = 1 / 3f;
    public float MaxGrindInterval = 1;
    public float MinDamageNumbersDuration = .5f;
    public float MaxDamageNumbersDuration = 1.502f;
    public float MinDamageNumbersTweenDuration = .25f;
    public float MaxDamageNumbersTweenDuration = .75f;
    public float MinBaseCombatDelay = .5f;
    public float MaxBaseCombatDelay = 1;

    /// <summary>Seconds that a hit adds to the shaking.</summary>
    public float HitShakeTimeIncrease = .25f;
    public float HitShakeMaxTime = 1;

    /// <summary>How far the art jumps to either side.</summary>
    public float ShakeIntensity = .49f;
    public float DelayBetweenShake = .13f;

    /// <summary>0 is slow, 1 is fast.</summary>
    public float CombatSpeed = 1;

    /// <summary>What every fighter can do.</summary>
    public List<CharacterAbilityScriptable> UniversalAbilities = [];

    /// <summary>In the arena: the techniques that every alien knows.</summary>
    public List<VellAbilityScriptable> UniversalTechniques = [];

    /// <summary>In the arena: the points that win a match.</summary>
    public int ScoreTarget = 3;

    /// <summary>In the arena: so many steps from the middle an alien is out of the ring.</summary>
    public int RingOutDistance = 6;

    /// <summary>In the arena: the font in which abilities are called out, by its file's name; empty: that of all words.</summary>
    public string AbilityAnnouncementFontAsset = "";

    /// <summary>Their outline and shadow; null: the usual ones.</summary>
    public TextStyle? AbilityAnnouncementFont;
}
