using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>An attack that is about to be made. Objects that are passed to <see cref="ScheduleSequence"/> respond to it before it lands.</summary>
public readonly record struct AttackSequenceEvent(Action<SceneObject> ScheduleSequence, MutableAttackInstance AttackInstance);

/// <summary>Turns the tiles that a team has gathered into attacks. Other logic applies their effects when <see cref="OnHit"/> is raised.</summary>
public sealed class AttackSequenceProcessor : Component
{
    const float SecondsBetweenHits = .1f;

    /// <summary>The number of tiles beyond which each further tile adds less power.</summary>
    internal const int FullPower = 10;

    [Inject] readonly LocalizationHelper locHelper = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;

    public event Action<AttackSequenceInfo> OnPhaseChange = _ => { };
    public event Action<AttackSequenceEvent>? OnRunAttack;

    /// <summary>Raised when a part of an attack lands, after all responses to the attack. The target's defence isn't subtracted from the power yet.</summary>
    public event Action<MutableAttackSelector, float> OnHit = (_, _) => { };

    IBoutControlService BoutControl => combatSystem.CombatTurnManager.BoutControlService;

    /// <param name="sequences">At least one, and all of the same type.</param>
    public IEnumerator ProcessAttackChunk(IReadOnlyList<TorkSequence> sequences, CombatTorkInstance attacker, CombatTorkInstance target)
    {
        float dodgeChance = target.StatBag.DodgeChance.Current;
        // Only attacks from tiles, which have extraInfo, can be dodged. The chance is compared with 0 because the random number may be 0, too.
        bool isDodged = dodgeChance > 0 && sequences.Any(static sequence => sequence.extraInfo != null) && World.Random.Value <= dodgeChance;
        // Listeners are told of both phases before anything of the attack runs.
        World.Notify(OnPhaseChange, new(AttackSequenceState.PreAttack, attacker, target, sequences));
        World.Notify(OnPhaseChange, new(AttackSequenceState.PostAttack, attacker, target, sequences));
        if (isDodged)
        {
            ShowDodge(target);
            yield break;
        }
        var attack = new MutableAttackInstance();
        attack.AddPower(sequences[0].torkSequenceType, target, attacker, sequences.Sum(static sequence => sequence.tiles));
        yield return RunAttack(attack, withDamageScaling: true);
    }

    /// <summary>Starts an attack at once, in parallel with other attacks.</summary>
    /// <param name="withDamageScaling">Whether to apply <see cref="ComputeDamageScale"/>, as for attacks from the board.</param>
    public IPromise PerformAttack(MutableAttackInstance attack, bool withDamageScaling) => RunAttack(attack, withDamageScaling).ToPromise(this);

    public AlienTypeRelationship CheckRelationship(CombatTorkInstance attacker, CombatTorkInstance target) =>
        target.Representation.AlienBase.AlienType is { } type
            ? attacker.Representation.AlienBase.CheckRelationshopAgainstAlienTypeID(type.AlienTypeId)
            : AlienTypeRelationship.NEUTRAL;

    /// <summary>Returns the factor for the power of this many tiles. Before it is applied, the power is the number of tiles.</summary>
    public static float ComputeDamageScale(int tiles) =>
        tiles <= FullPower ? 1 : (MathF.Log(tiles - FullPower + 1) + FullPower) / tiles;

    IEnumerator RunAttack(MutableAttackInstance attack, bool withDamageScaling)
    {
        if (ScheduleResponses(attack) is { } responses)
        {
            BoutControl.ParallelEnqueuingService.RunInParallel(new QueueSystemSegment(responses, "Attack Sequence", priority: 0, onWillExecute: null));
            while (responses.IsRunningAnySegments.Current) yield return null;
        }
        bool isFirst = true;
        foreach (var (selector, power) in attack.Attacks.ToArray())
        {
            if (!isFirst) yield return new WaitSeconds(SecondsBetweenHits);
            isFirst = false;
            World.Notify(OnHit, (selector, power: withDamageScaling ? power * ComputeDamageScale(power) : power),
                static (listener, hit) => listener(hit.selector, hit.power));
        }
    }

    /// <summary>Returns null if nothing responds, or if the bout is over.</summary>
    QueueSystem? ScheduleResponses(MutableAttackInstance attack)
    {
        if (OnRunAttack == null || !BoutControl.ParallelEnqueuingService.CanEnqueue) return null;
        QueueSystem? responses = null;
        var bindings = new ActionBindings();
        bindings.SetBinding(attack);
        var extras = new CompoundActionResponse(BoutControl.GenerateBoutResponseWrapper(), bindings);
        World.Notify(OnRunAttack, new(responder =>
        {
            responses ??= new(autoPlay: false);
            responses.AddQueueSegment(segHelper.CreateQueueSegment(responder, extras, queueSegmentExtras: null, concurrently: false), insertFront: false);
        }, attack));
        return responses;
    }

    void ShowDodge(CombatTorkInstance target) => target.LiveInstance.Current?.TorkNumberDisplay.CreateText(
        locHelper.GetLocalizedString("health_number_message_dodge", "combat"), normalizedSize: .5f, TorkNumberDisplayType.HealSelf, colour: Color.White);
}
