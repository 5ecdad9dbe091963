using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;

namespace Vell.Arena;

/// <summary>An attack that is about to be made. Objects given to <see cref="ScheduleSequence"/> respond to it before it goes on.</summary>
public readonly record struct AttackSequenceEvent(Action<SceneObject> ScheduleSequence, MutableAttackInstance AttackInstance);

/// <summary>Makes attacks of what a team has gathered. What they do to anybody is the work of the logic that hears of them.</summary>
public sealed class AttackSequenceProcessor : Component
{
    const float BetweenHits = .1f;

    /// <summary>Beyond so many tiles more of them add less and less.</summary>
    internal const int FullPower = 10;

    [Inject] readonly LocalizationHelper locHelper = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;

    public event Action<AttackSequenceInfo> OnPhaseChange = _ => { };
    public event Action<AttackSequenceEvent>? OnRunAttack;

    /// <summary>A part of an attack lands, after all that changed its power.</summary>
    public event Action<MutableAttackSelector, float> OnHit = (_, _) => { };

    IBoutControlService BoutControl => combatSystem.CombatTurnManager.BoutControlService;

    /// <param name="sequences">All of one type; at least one.</param>
    public IEnumerator ProcessAttackChunk(IReadOnlyList<TorkSequence> sequences, CombatTorkInstance initiating, CombatTorkInstance opposing)
    {
        float dodgeChance = opposing.StatBag.DodgeChance.Current;
        // Without a chance nobody dodges, whatever would be drawn.
        bool isDodged = dodgeChance > 0 && sequences.Any(static sequence => sequence.extraInfo != null) && World.Random.Value <= dodgeChance;
        World.Notify(OnPhaseChange, new(AttackSequenceState.PreAttack, initiating, opposing, sequences));
        World.Notify(OnPhaseChange, new(AttackSequenceState.PostAttack, initiating, opposing, sequences));
        if (isDodged)
        {
            ShowDodge(opposing);
            yield break;
        }
        var attack = new MutableAttackInstance();
        attack.AddPower(sequences[0].torkSequenceType, opposing, initiating, sequences.Sum(static sequence => sequence.tiles));
        yield return RunAttack(attack, withDamageScaling: true);
    }

    /// <summary>Starts at once, beside other attacks.</summary>
    /// <param name="withDamageScaling">Whether many tiles count less than their number, as in attacks from the board.</param>
    public IPromise PerformAttack(MutableAttackInstance attack, bool withDamageScaling) => RunAttack(attack, withDamageScaling).ToPromise(this);

    public AlienTypeRelationship CheckRelationship(CombatTorkInstance initiating, CombatTorkInstance opposing) =>
        opposing.Representation.AlienBase.AlienType is { } type
            ? initiating.Representation.AlienBase.CheckRelationshopAgainstAlienTypeID(type.AlienTypeId)
            : AlienTypeRelationship.NEUTRAL;

    /// <summary>By what the power of so many tiles is multiplied.</summary>
    public static float ComputeDamageScale(int tiles) =>
        tiles <= FullPower ? 1 : (MathF.Log(tiles - FullPower + 1) + FullPower) / tiles;

    IEnumerator RunAttack(MutableAttackInstance attack, bool withDamageScaling)
    {
        if (ScheduleResponses(attack) is { } responses)
        {
            BoutControl.ParallelEnqueuingService.RunInParallel(new QueueSystemSegment(responses, "Attack Sequence", 0, null));
            while (responses.IsRunningAnySegments.Current) yield return null;
        }
        bool isFirst = true;
        foreach (var (selector, power) in attack.Attacks.ToArray())
        {
            if (!isFirst) yield return new WaitSeconds(BetweenHits);
            isFirst = false;
            World.Notify(OnHit, (selector, power: withDamageScaling ? power * ComputeDamageScale(power) : power),
                static (listener, hit) => listener(hit.selector, hit.power));
        }
    }

    /// <summary>Null: nobody responds, or the bout is over.</summary>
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
            responses.AddQueueSegment(segHelper.CreateQueueSegment(responder, extras, null, concurrently: false), insertFront: false);
        }, attack));
        return responses;
    }

    void ShowDodge(CombatTorkInstance opposing) => opposing.LiveInstance.Current?.TorkNumberDisplay.CreateText(
        locHelper.GetLocalizedString("health_number_message_dodge", "combat"), .5f, TorkNumberDisplayType.HealSelf, colour: Color.White);
}
