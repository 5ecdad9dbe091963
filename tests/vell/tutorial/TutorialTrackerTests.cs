using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Tutorial;

namespace Vell.Tests.Tutorial;

public sealed class TutorialTrackerTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Tutorial_phases_follow_each_other_and_go_back_to_a_step_that_was_undone()
    {
        Step equip = new(new TutorialBegEquipNumAliens(1, "")), open = new(new TutorialBegOpenLoot("crystal")), wait = new(new TutorialBegIdleBeg());
        wait.Available = false;
        var tracker = Start(new("First", [equip, open]), new("Second", [wait]));
        Assert.Equal(("First", 1), (tracker.ActivePhase.Current!.PhaseName, tracker.GetActiveBeg<TutorialBegEquipNumAliens>()!.NumberOfAliensToEquip));

        equip.IsDone = true;
        test.Step();
        Assert.Equal([new TutorialBegOpenLoot("crystal")], tracker.GetAllActiveBegs());
        // The player takes the alien out again.
        equip.IsDone = false;
        test.Step();
        Assert.Same(equip, tracker.CurrentRequirement.Current);

        equip.IsDone = open.IsDone = true;
        test.Step();
        Assert.Equal((null, false), (tracker.ActivePhase.Current, tracker.IsComplete.Current));
        wait.Available = true;
        test.Step();
        Assert.Same(wait, tracker.CurrentRequirement.Current);
        wait.IsDone = true;
        test.Step();
        Assert.Equal((null, true), (tracker.CurrentRequirement.Current, tracker.IsComplete.Current));
    }

    [Fact]
    public void A_tutorial_phase_ends_once_all_its_sufficient_requirements_are_met()
    {
        Step insufficient = new(), first = new(isSufficient: true), second = new(isSufficient: true);
        var tracker = Start(new TutorialPhase("Only", [insufficient, first, second]));
        first.IsDone = true;
        test.Step();
        Assert.Same(insufficient, tracker.CurrentRequirement.Current);
        second.IsDone = true;
        test.Step();
        Assert.True(tracker.IsComplete.Current);
    }

    [Fact]
    public void Tutorial_phases_can_be_skipped_until_a_step_cannot_be_fulfilled()
    {
        Step first = new(), broken = new() { Error = new("no such alien") }, last = new();
        var tracker = Start(new("First", [first]), new("Second", [broken]), new("Third", [last]));

        Assert.True(tracker.ForceFinishFirstPhase().IsResolved());
        Assert.Same(broken, tracker.CurrentRequirement.Current);
        Assert.Equal("no such alien", tracker.ForceFinishAllPhases().Error!.Message);
        broken.Error = null;
        Assert.True(tracker.ForceFinishAllPhases().IsResolved());
        Assert.True(tracker.IsComplete.Current);
    }

    TutorialTracker Start(params TutorialPhase[] phases)
    {
        test.Scene.Container.Bind<ITutorialPhaseGenerator>().ToInstance(new Phases(phases));
        test.Scene.Container.Install<VellTutorialInstaller>();
        return test.Scene.Container.Resolve<TutorialTracker>();
    }

    sealed class Phases(TutorialPhase[] phases) : ITutorialPhaseGenerator
    {
        public List<TutorialPhase> GeneratePhases() => [.. phases];
    }

    sealed class Step : TutorialRequirement
    {
        public Step(params TutorialBeg[] begs) : this(isSufficient: false) => Array.ForEach(begs, AddBeg);

        public Step(bool isSufficient)
            : base(new TutorialRequirementStoreTourDescriptor { sufficientForPhaseCompletion = isSufficient }, new(new MutableProfileKeyValueStore(new MutableDataContainer()), null!), null!) { }

        public bool Available { get; set; } = true;
        public bool IsDone { get; set; }
        public Exception? Error { get; set; }

        public override void UpdateAvailable()
        {
            if (Available) SetAvailable();
            else SetUnavailable();
        }

        public override void UpdateSatisfaction() => SetSatisfied(IsDone);

        protected override IPromise DoSatisfy()
        {
            IsDone = Error == null;
            return Error == null ? new Deferred().Resolve() : new Deferred().Reject(Error);
        }
    }
}
