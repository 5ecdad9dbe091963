/*
 * Checks how the tracker moves through phases and requirements, using small phases made of steps
 * that a test can switch. StartTutorial binds a generator that hands out the given phases, then
 * installs the tutorial and resolves the tracker. A test changes IsDone or IsAvailableNow on a
 * step and calls test.Step, after which the tracker shows the new state. Forced finishing goes
 * through DoSatisfy instead and takes effect without a step.
 */
using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Tutorial;

namespace Vell.Tests.Tutorial;

/// <summary>A tutorial consists of phases, and a phase consists of requirements. A "beg" is what an unmet requirement asks the player to do.</summary>
public sealed class TutorialTrackerTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Tutorial_phases_follow_each_other_and_go_back_to_a_step_that_was_undone()
    {
        Step equip = new(new TutorialBegEquipNumAliens(1, "")), open = new(new TutorialBegOpenLoot("crystal")), wait = new(new TutorialBegIdleBeg());
        // Set before the tracker starts, so that the second phase is unavailable when the first
        // one ends.
        wait.IsAvailableNow = false;
        var tracker = StartTutorial(new("First", [equip, open]), new("Second", [wait]));
        Assert.Equal("First", tracker.ActivePhase.Current!.PhaseName);
        Assert.Equal(1, tracker.GetActiveBeg<TutorialBegEquipNumAliens>()!.NumberOfAliensToEquip);

        equip.IsDone = true;
        test.Step();
        // Compares begs by value, since the expected one is a new object.
        Assert.Equal([new TutorialBegOpenLoot("crystal")], tracker.GetAllActiveBegs());
        // The player takes the alien out again.
        equip.IsDone = false;
        test.Step();
        // The current requirement is the first unmet one in order, so undoing the first step takes
        // the tracker back to it even though the second was already being asked for.
        Assert.Same(equip, tracker.CurrentRequirement.Current);

        equip.IsDone = open.IsDone = true;
        test.Step();
        // Nothing is active until the second phase becomes available.
        Assert.Null(tracker.ActivePhase.Current);
        // An unavailable phase still counts as open, so having no active phase doesn't mean that
        // the tutorial is over.
        Assert.False(tracker.IsComplete.Current);
        wait.IsAvailableNow = true;
        test.Step();
        Assert.Same(wait, tracker.CurrentRequirement.Current);
        wait.IsDone = true;
        test.Step();
        Assert.Null(tracker.CurrentRequirement.Current);
        Assert.True(tracker.IsComplete.Current);
    }

    [Fact]
    public void A_tutorial_phase_ends_once_all_requirements_marked_as_sufficient_are_met_even_if_others_are_not()
    {
        // The unmarked step comes first and is never met. It stays current after one sufficient
        // step is done, and only the second one ends the phase.
        Step other = new(), first = new(isSufficient: true), second = new(isSufficient: true);
        var tracker = StartTutorial(new TutorialPhase("Only", [other, first, second]));
        first.IsDone = true;
        test.Step();
        Assert.Same(other, tracker.CurrentRequirement.Current);
        second.IsDone = true;
        test.Step();
        Assert.True(tracker.IsComplete.Current);
    }

    [Fact]
    public void Tutorial_phases_can_be_skipped_until_a_step_cannot_be_fulfilled()
    {
        Step first = new(), broken = new() { Error = new("no such alien") }, last = new();
        var tracker = StartTutorial(new("First", [first]), new("Second", [broken]), new("Third", [last]));

        // Finishing the first phase makes the step of the second one current at once.
        Assert.True(tracker.ForceFinishFirstPhase().IsResolved());
        Assert.Same(broken, tracker.CurrentRequirement.Current);
        // The error of the step that can't be fulfilled comes out of the call as it is, and the
        // phases after it aren't finished.
        Assert.Equal("no such alien", tracker.ForceFinishAllPhases().Error!.Message);
        broken.Error = null;
        // With the error gone, the same call carries on from the second phase and finishes the
        // third as well.
        Assert.True(tracker.ForceFinishAllPhases().IsResolved());
        Assert.True(tracker.IsComplete.Current);
    }

    /// <summary>
    /// The generator must be bound before the tracker is resolved. The installer is called without
    /// its argument here, so the phases come from this binding.
    /// </summary>
    TutorialTracker StartTutorial(params TutorialPhase[] phases)
    {
        test.Scene.Container.Bind<ITutorialPhaseGenerator>().ToInstance(new Phases(phases));
        test.Scene.Container.Install<VellTutorialInstaller>();
        return test.Scene.Container.Resolve<TutorialTracker>();
    }

    sealed class Phases(TutorialPhase[] phases) : ITutorialPhaseGenerator
    {
        public List<TutorialPhase> GeneratePhases() => [.. phases];
    }

    /// <summary>A requirement that a test fulfils.</summary>
    sealed class Step : TutorialRequirement
    {
        /// <summary>
        /// Also serves a plain new Step(), which then has no begs and isn't sufficient.
        /// </summary>
        public Step(params TutorialBeg[] begs) : this(isSufficient: false) => Array.ForEach(begs, AddBeg);

        /// <summary>
        /// The flags are kept in an empty store in memory. No profile interface or panel is given,
        /// so a step must not use them.
        /// </summary>
        public Step(bool isSufficient)
            : base(new Descriptor(isSufficient), new(new MutableProfileKeyValueStore(new MutableDataContainer()), profileInterface: null!), syncPanel: null!) { }

        public bool IsAvailableNow { get; set; } = true;
        public bool IsDone { get; set; }

        /// <summary>Why the requirement can't be skipped. Null if it can.</summary>
        public Exception? Error { get; set; }

        /// <summary>
        /// Reports the switch anew at each call, so a step can also become unavailable again.
        /// </summary>
        public override void UpdateAvailable()
        {
            if (IsAvailableNow) SetAvailable();
            else SetUnavailable();
        }

        public override void UpdateSatisfaction() => SetSatisfied(IsDone);

        /// <summary>
        /// The promise is settled before it is returned, which lets tests check the outcome right
        /// after forcing. With an error, IsDone becomes false even if it was true before.
        /// </summary>
        protected override IPromise DoSatisfy()
        {
            IsDone = Error == null;
            return Error == null ? new Deferred().Resolve() : new Deferred().Reject(Error);
        }

        sealed record Descriptor(bool IsSufficientForPhaseCompletion) : ITutorialRequirementDescriptor
        {
            public string SaveID => "";
        }
    }
}
