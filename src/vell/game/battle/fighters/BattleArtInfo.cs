/*
 * Holds the animation names, sounds and camera settings authored for one figure and hands them to
 * callers by role. Callers read a whole role through the properties, or ask GetAnimation for one
 * entry by category and index, which NamesOf resolves to the matching list. After authoring, the
 * code here only reads these values, so lookups need no order of calls and leave no state behind.
 */
namespace Vell.Game.Battle;

/// <summary>Maps roles in battle to a figure's animations, so that the rules don't depend on how the art names them.</summary>
public sealed class BattleArtInfo : Component
{
    [Authored] internal float cameraRadiusOverrideMultiplier = 1;
    [Authored] internal bool cameraRadiusIsDynamic = true;
    /// <summary>
    /// Lists start empty rather than null, so a role without animations has a count of 0 and
    /// GetAnimation answers it with an empty list instead of failing.
    /// </summary>
    [Authored] internal List<string> intro = [];
    [Authored] internal List<string> meleeInPoses = [];
    [Authored] internal List<string> meleeAttacks = [];
    [Authored] internal List<string> meleeOutPoses = [];
    [Authored] internal List<string> projectileInPoses = [];
    [Authored] internal List<string> projectileAttack = [];
    [Authored] internal List<string> projectileOutPoses = [];
    [Authored] internal List<string> idle = [];
    [Authored] internal List<string> rushForward = [];
    [Authored] internal List<string> rushBack = [];
    [Authored] internal List<string> buff = [];
    [Authored] internal List<string> debuff = [];
    [Authored] internal List<string> hit = [];
    [Authored] internal List<string> win = [];
    /// <summary>
    /// A single name, unlike the lists around it; NamesOf wraps it in a list so that it can be
    /// looked up like the other roles.
    /// </summary>
    [Authored] internal string winIdle = "";
    [Authored] internal AudioClip? winClip;
    [Authored] internal List<string> lose = [];
    [Authored] internal AudioClip? loseClip;
    [Authored] internal string loseIdle = "";
    [Authored] internal Animator? critAnimator;

    /// <summary>How strongly the figure's height affects the radius that the camera keeps in view. 1 is normal.</summary>
    public float CameraRadiusOverrideMultiplier => cameraRadiusOverrideMultiplier;

    /// <summary>Whether the camera adapts to the figure's size from pose to pose.</summary>
    public bool CameraRadiusIsDynamic => cameraRadiusIsDynamic;

    /// <summary>Receives the trigger "Hit" at every hit.</summary>
    public Animator? CritAnimator => critAnimator;
    /// <summary>
    /// The list properties expose the authored lists themselves, not copies, in the order that
    /// GetAnimation's index refers to.
    /// </summary>
    public IReadOnlyList<string> AnimationNameIntro => intro;
    public IReadOnlyList<string> AnimationNameBuff => buff;
    public IReadOnlyList<string> AnimationNameDebuff => debuff;
    public IReadOnlyList<string> AnimationNameMeleeAttacks => meleeAttacks;
    public IReadOnlyList<string> AnimationNameMeleeInPoses => meleeInPoses;
    public IReadOnlyList<string> AnimationNameMeleeOutPoses => meleeOutPoses;
    public IReadOnlyList<string> AnimationNameProjectileAttack => projectileAttack;
    public IReadOnlyList<string> AnimationNameIdle => idle;
    public IReadOnlyList<string> AnimationNameRushForward => rushForward;
    public IReadOnlyList<string> AnimationNameRushBack => rushBack;
    public IReadOnlyList<string> AnimationNameHit => hit;
    public IReadOnlyList<string> AnimationNameWin => win;
    public string AnimationNameWinIdle => winIdle;
    public AudioClip? WinClip => winClip;
    public IReadOnlyList<string> AnimationNameLose => lose;
    public AudioClip? LoseClip => loseClip;
    public string AnimationNameLoseIdle => loseIdle;

    /// <summary>Returns a new list with the animation at this index of the category, or an empty list if there is none.</summary>
    public List<string> GetAnimation(CharacterAnimationCategory category, int index)
    {
        // Resolved before the index is checked, so an unknown category throws even if the index is
        // out of range as well.
        var names = NamesOf(category);
        // With two hit animations, index 1 gives a list with the second name, while 2 and -1 give
        // an empty one. The result is separate from the authored list, so changing it leaves the
        // figure's data intact.
        return index >= 0 && index < names.Count ? [names[index]] : [];
    }

    /// <summary>
    /// Covers each value of the enum; a category added there needs an arm here, or looking it up
    /// throws. The two idle poses after the end have just index 0, since their list is built around
    /// one name.
    /// </summary>
    List<string> NamesOf(CharacterAnimationCategory category) => category switch
    {
        CharacterAnimationCategory.AttackMelee => meleeAttacks,
        CharacterAnimationCategory.AttackProjectile => projectileAttack,
        CharacterAnimationCategory.IdleNormal => idle,
        CharacterAnimationCategory.IdleWin => [winIdle],
        CharacterAnimationCategory.IdleLose => [loseIdle],
        CharacterAnimationCategory.RushForward => rushForward,
        CharacterAnimationCategory.RushBackward => rushBack,
        CharacterAnimationCategory.BuffSpell => buff,
        CharacterAnimationCategory.DebuffSpell => debuff,
        CharacterAnimationCategory.Win => win,
        CharacterAnimationCategory.Lose => lose,
        CharacterAnimationCategory.Intro => intro,
        CharacterAnimationCategory.InPoseMelee => meleeInPoses,
        CharacterAnimationCategory.OutPoseMelee => meleeOutPoses,
        CharacterAnimationCategory.Hit => hit,
        _ => throw new ArgumentOutOfRangeException(nameof(category), category, null),
    };
}
