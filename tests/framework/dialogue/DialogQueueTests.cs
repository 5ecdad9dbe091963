using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Dialogue;

public sealed class DialogQueueTests : IDisposable
{
    readonly TestWorld test = new();
    readonly DialogQueue queue;
    readonly Box box;
    readonly PauseService pause = new();

    public DialogQueueTests()
    {
        var template = new SceneObject("Box");
        template.Add<DialogQueueInstaller>();
        template.Add<Box>();
        test.Scene.Container.Bind<IPauseGameService>().ToInstance(pause);
        queue = test.Scene.Container.Instantiator.CopyWithContext<DialogQueue>(template);
        box = queue.Get<Box>()!;
    }

    public void Dispose() => test.Dispose();

    IPendingDialog Enqueue(string text, bool interrupts = false, bool pauses = false, bool blocks = false, float? limit = null)
    {
        var payload = new DialogPayload(blocks, pauses, false, limit, new BasicActionResponse<DialogMarkupText>(new(text)));
        return interrupts ? queue.EnqueueInterruptingDialog(payload) : queue.EnqueueDialog(payload);
    }

    void Tap()
    {
        queue.TryAdvanceNow();
        test.Step();
    }

    [Fact]
    public void A_tap_completes_the_line_and_the_next_one_moves_on()
    {
        var first = Enqueue("a");
        var second = Enqueue("b");
        Assert.Equal(("a IsFirstShown", true, true), (box.Log, first.HasStarted.IsResolved(), queue.IsVisible.Current));

        box.IsFast = false;
        Tap();
        Assert.Equal("a IsFirstShown, end IsFromAdvance", box.Log);
        box.FinishSteps();
        Tap();
        Assert.Equal("a IsFirstShown, end IsFromAdvance, b IsFromAdvance", box.Log);
        Assert.Equal((true, false), (first.HasFinished.IsResolved(), second.HasFinished.IsResolved()));

        box.FinishSteps();
        Tap();
        Assert.EndsWith("gone IsFromAdvance", box.Log);
        Assert.Equal(DialogQueueState.BecomingHidden, queue.CurrentState.Current);
        box.FinishSteps();
        test.Step();
        Assert.Equal((DialogQueueState.Hidden, true, null), (queue.CurrentState.Current, second.HasFinished.IsResolved(), queue.LatestDisplayedPayload));
    }

    [Fact]
    public void What_is_called_off_before_its_turn_is_never_shown()
    {
        var turn = new Deferred();
        var later = new LocalizedDialogLine[] { new("a") { InQueue = queue, MarkupText = new("a") } }.Enqueue(turn);
        later.RequestFinish();
        turn.Resolve();
        Assert.Equal(("", true), (box.Log, later.HasFinished.IsResolved()));
    }

    [Fact]
    public void A_tap_on_the_box_that_leaves_does_not_complete_the_next_line()
    {
        Enqueue("a");
        box.FinishSteps();
        Tap();
        Assert.Equal(DialogQueueState.BecomingHidden, queue.CurrentState.Current);
        Tap();
        Enqueue("b");
        box.FinishSteps();
        test.Step(3);
        Assert.Equal("a IsFirstShown, gone IsFromAdvance, b IsFirstShown", box.Log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_interruption_settles_everything_before_it(bool endsAtOnce)
    {
        IPendingDialog[] before = [Enqueue("a", blocks: true), Enqueue("b"), Enqueue("c")];
        box.IsFast = endsAtOnce;
        Enqueue("stop", interrupts: true);
        for (int i = 0; i < 5; i++)
        {
            test.Step();
            box.FinishSteps();
        }
        Assert.Contains("stop IsFromInterrupt after b c", box.Log);
        Assert.All(before, dialog => Assert.True(dialog.HasStarted.IsResolved() && dialog.HasFinished.IsResolved()));
    }

    [Fact]
    public void When_all_that_is_left_is_called_off_the_box_leaves_and_works_again()
    {
        IPendingDialog[] all = [Enqueue("a"), Enqueue("b")];
        box.FinishSteps();
        foreach (var dialog in all) dialog.RequestFinish();
        Settle();
        Assert.Equal(DialogQueueState.Hidden, queue.CurrentState.Current);
        Assert.All(all, dialog => Assert.True(dialog.HasFinished.IsResolved()));
        Enqueue("again");
        Assert.EndsWith("again IsFirstShown", box.Log);
    }

    [Fact]
    public void A_time_limit_counts_from_when_everything_is_there()
    {
        box.IsFast = false;
        Enqueue("a", limit: 1, blocks: true);
        test.Seconds(2);
        box.FinishSteps();
        test.Seconds(.9);
        Assert.DoesNotContain("gone", box.Log);
        test.Seconds(.2);
        Assert.EndsWith("gone IsAfterTimeout", box.Log);
    }

    [Fact]
    public void Nothing_new_comes_while_somebody_holds_it_back()
    {
        Enqueue("a");
        Enqueue("b");
        box.FinishSteps();
        var hold = queue.BlockDisplayingNewPayloads();
        Tap();
        Settle();
        Assert.Equal(DialogQueueState.Hidden, queue.CurrentState.Current);
        hold.Finish();
        test.Step();
        Assert.EndsWith("b IsFirstShown", box.Log);
    }

    [Fact]
    public void The_game_stands_still_for_lines_that_ask_for_it_and_goes_on_when_the_box_is_destroyed()
    {
        Enqueue("a");
        Enqueue("b", pauses: true);
        Assert.Equal(0, pause.Count);
        box.FinishSteps();
        Tap();
        Assert.Equal(1, pause.Count);
        queue.Object.Destroy();
        test.Step();
        Assert.Equal(0, pause.Count);
    }

    [Fact]
    public void A_box_that_nobody_sees_keeps_nobody_waiting()
    {
        queue.Object.SetActive(false);
        Assert.True(Enqueue("a", pauses: true).HasFinished.IsResolved());
        queue.Object.SetActive(true);
        Enqueue("b");
        Assert.Equal(("b IsFirstShown", 0), (box.Log, pause.Count));
    }

    [Fact]
    public void A_part_that_fails_does_not_silence_the_box()
    {
        test.ExpectsErrors = true;
        box.Fails = true;
        var failed = Enqueue("a", pauses: true);
        Assert.Equal((true, 0), (failed.HasFinished.IsResolved(), pause.Count));
        box.Fails = false;
        Enqueue("b");
        Assert.EndsWith("b IsFirstShown", box.Log);
    }

    void Settle()
    {
        for (int i = 0; i < 4; i++)
        {
            test.Step();
            box.FinishSteps();
        }
        test.Step();
    }

    /// <summary>Writes down what it is told; each time it adds a step that the test finishes, or that is over at once.</summary>
    sealed class Box : Component, IDisplayDialogListener, IAdvanceToEndOfDialogListener, IDismissDialogListener
    {
        readonly List<ISequenceItem> steps = [];
        readonly List<string> log = [];

        public bool IsFast { get; set; }
        public bool Fails { get; set; }
        public string Log => string.Join(", ", log);

        public void FinishSteps()
        {
            foreach (var step in steps.ToArray()) step.Finish();
            steps.Clear();
        }

        public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
        {
            if (Fails) throw new InvalidOperationException("as asked");
            string skipped = evt.SkippedInfo == null ? "" : " after " + string.Join(' ', evt.SkippedInfo.SkippedPayloads.Select(each => TextOf(each.SkippedPayload)));
            Add($"{TextOf(evt.Payload)} {evt.Context}{skipped}", queue);
        }

        public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue)
        {
            log.Add($"end {evt.Context}");
            if (IsFast) FinishSteps();
        }

        public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => Add($"gone {evt.Context}", queue);

        void Add(string what, ISequenceQueue queue)
        {
            log.Add(what);
            steps.Add(queue.Enqueue(what, 0));
        }

        static string TextOf(DialogPayload payload) => payload.Information.TryResolve<DialogMarkupText>(out var text) ? text.Text : "";
    }

    sealed class PauseService : IPauseGameService
    {
        readonly LensManager<Lens> lenses = new();
        public int Count => lenses.Lenses.Count;
        public IDestructibleLens PauseGame() => lenses.CreateLens();
    }
}
