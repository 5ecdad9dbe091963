/*
 * Drives a dialogue queue with enqueued lines, taps and simulated frames, and checks the order of
 * events that reach its listener. Box, that listener, logs each event and opens a sequence step
 * for each display and dismissal, which holds the queue until FinishSteps is called. A typical
 * test therefore enqueues, finishes the steps, taps, and then compares the log, the queue state
 * and the promises of the lines. PauseService counts the open pause requests. Each test gets its
 * own world, queue and box from the constructor.
 */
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

    /// <summary>
    /// The pause service is bound before the template is copied, so it is there when the copy's
    /// components are created.
    /// </summary>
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

    /// <param name="blocks">Whether taps don't advance to the next line.</param>
    /// <param name="limit">How long the line stays once it is fully shown, in seconds. Null to wait for a tap.</param>
    IPendingDialog Enqueue(string text, bool interrupts = false, bool pauses = false, bool blocks = false, float? limit = null)
    {
        var payload = new DialogPayload(blocks, pauses, SmallSpeaker: false, limit, new BasicActionResponse<DialogMarkupText>(new(text)));
        return interrupts ? queue.EnqueueInterruptingDialog(payload) : queue.EnqueueDialog(payload);
    }

    void Tap()
    {
        // Runs a frame after the tap so that the queue can react before the test looks at it.
        queue.TryAdvanceNow();
        test.Step();
    }

    [Fact]
    public void A_tap_completes_the_current_dialogue_line_and_the_next_tap_shows_the_next_line()
    {
        var first = Enqueue("a");
        var second = Enqueue("b");
        Assert.Equal("a IsFirstShown", box.Log);
        Assert.True(first.HasStarted.IsResolved());
        Assert.True(queue.IsVisible.Current);

        // The step of a is still open, so this tap only ends the line; b needs the step finished
        // and another tap.
        Tap();
        Assert.Equal("a IsFirstShown, end IsFromAdvance", box.Log);
        box.FinishSteps();
        Tap();
        Assert.Equal("a IsFirstShown, end IsFromAdvance, b IsFromAdvance", box.Log);
        Assert.True(first.HasFinished.IsResolved());
        Assert.True(second.HasFinished.IsPending());

        box.FinishSteps();
        Tap();
        // No line is left, so the box is dismissed. The dismissal opens a step too, and the queue
        // stays in BecomingHidden until it ends.
        Assert.EndsWith("gone IsFromAdvance", box.Log);
        Assert.Equal(DialogQueueState.BecomingHidden, queue.CurrentState.Current);
        box.FinishSteps();
        test.Step();
        Assert.Equal(DialogQueueState.Hidden, queue.CurrentState.Current);
        Assert.True(second.HasFinished.IsResolved());
        Assert.Null(queue.LatestDisplayedPayload);
    }

    [Fact]
    public void A_dialogue_line_cancelled_before_its_turn_is_never_shown()
    {
        var turn = new Deferred();
        var line = new LocalizedDialogLine[] { new("a") { InQueue = queue, MarkupText = new("a") } }.Enqueue(afterPromise: turn);
        // The line still waits for its turn, so resolving that promise afterwards must not bring
        // it up.
        line.RequestFinish();
        turn.Resolve();
        Assert.Equal("", box.Log);
        Assert.True(line.HasFinished.IsResolved());
    }

    [Fact]
    public void A_tap_while_the_dialogue_box_disappears_does_not_complete_the_next_line()
    {
        Enqueue("a");
        box.FinishSteps();
        Tap();
        Assert.Equal(DialogQueueState.BecomingHidden, queue.CurrentState.Current);
        // Falls into the dismissal. If the queue kept this tap, an end or gone event would follow
        // b in the log.
        Tap();
        Enqueue("b");
        box.FinishSteps();
        test.Step(3);
        Assert.Equal("a IsFirstShown, gone IsFromAdvance, b IsFirstShown", box.Log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_interrupting_dialogue_line_settles_all_lines_before_it(bool isBoxFast)
    {
        IPendingDialog[] earlierLines = [Enqueue("a", blocks: true), Enqueue("b"), Enqueue("c")];
        // Set after a was displayed. A fast box closes the step of a when the interruption
        // arrives; a slow one leaves that to the loop below.
        box.IsFast = isBoxFast;
        Enqueue("stop", interrupts: true);
        for (int i = 0; i < 5; i++)
        {
            test.Step();
            box.FinishSteps();
        }
        // Only b and c count as skipped, since a was already shown; it still has to be settled.
        Assert.Contains("stop IsFromInterrupt after b c", box.Log);
        Assert.All(earlierLines, line => Assert.True(line.HasStarted.IsResolved() && line.HasFinished.IsResolved()));
    }

    [Fact]
    public void When_all_lines_are_cancelled_the_dialogue_box_disappears_and_can_be_used_again()
    {
        IPendingDialog[] lines = [Enqueue("a"), Enqueue("b")];
        box.FinishSteps();
        foreach (var line in lines) line.RequestFinish();
        FinishAllSteps();
        Assert.Equal(DialogQueueState.Hidden, queue.CurrentState.Current);
        Assert.All(lines, line => Assert.True(line.HasFinished.IsResolved()));
        Enqueue("again");
        Assert.EndsWith("again IsFirstShown", box.Log);
    }

    [Fact]
    public void The_time_limit_of_a_dialogue_line_starts_once_the_line_is_fully_shown()
    {
        Enqueue("a", limit: 1, blocks: true);
        // Two seconds exceed the limit of 1 but don't count while the step is open. Afterwards 0.9
        // s is too short and 0.9 + 0.2 = 1.1 s is enough.
        test.RunSeconds(2);
        box.FinishSteps();
        test.RunSeconds(.9);
        Assert.DoesNotContain("gone", box.Log);
        test.RunSeconds(.2);
        Assert.EndsWith("gone IsAfterTimeout", box.Log);
    }

    [Fact]
    public void No_new_dialogue_line_is_shown_while_the_queue_is_blocked()
    {
        Enqueue("a");
        Enqueue("b");
        box.FinishSteps();
        var block = queue.BlockDisplayingNewPayloads();
        // Dismisses a. The box then hides although b is still queued, and b appears as a first
        // line once the block ends.
        Tap();
        FinishAllSteps();
        Assert.Equal(DialogQueueState.Hidden, queue.CurrentState.Current);
        block.Finish();
        test.Step();
        Assert.EndsWith("b IsFirstShown", box.Log);
    }

    [Fact]
    public void Dialogue_lines_can_pause_the_game_and_destroying_the_dialogue_box_resumes_it()
    {
        Enqueue("a");
        Enqueue("b", pauses: true);
        // A waiting line doesn't pause the game; only its display does.
        Assert.Equal(0, pause.Count);
        box.FinishSteps();
        Tap();
        Assert.Equal(1, pause.Count);
        queue.Object.Destroy();
        test.Step();
        Assert.Equal(0, pause.Count);
    }

    [Fact]
    public void Lines_for_an_inactive_dialogue_box_finish_immediately()
    {
        queue.Object.SetActive(false);
        // The line is neither shown nor allowed to leave a pause behind, as the exact log and the
        // count below confirm.
        Assert.True(Enqueue("a", pauses: true).HasFinished.IsResolved());
        queue.Object.SetActive(true);
        Enqueue("b");
        Assert.Equal("b IsFirstShown", box.Log);
        Assert.Equal(0, pause.Count);
    }

    [Fact]
    public void A_failing_listener_does_not_block_the_dialogue_box()
    {
        test.ExpectsErrors = true;
        // The box now throws before it logs or opens a step; the line must still finish and
        // release its pause.
        box.Fails = true;
        var line = Enqueue("a", pauses: true);
        Assert.True(line.HasFinished.IsResolved());
        Assert.Equal(0, pause.Count);
        box.Fails = false;
        Enqueue("b");
        Assert.EndsWith("b IsFirstShown", box.Log);
    }

    /// <summary>Runs some frames without any delay by the dialogue box, until nothing happens any more.</summary>
    void FinishAllSteps()
    {
        // Repeats because a finished step can lead to the next event, which opens a new step. The
        // frame after the loop lets the queue react to the last one.
        for (int i = 0; i < 4; i++)
        {
            test.Step();
            box.FinishSteps();
        }
        test.Step();
    }

    /// <summary>
    /// Logs each event with its context, and any lines that were skipped before it: "c IsFromInterrupt after a b". Its steps take until
    /// <see cref="FinishSteps"/>. If <see cref="IsFast"/> is set, a tap or an interruption ends them, too.
    /// </summary>
    sealed class Box : Component, IDisplayDialogListener, IAdvanceToEndOfDialogListener, IDismissDialogListener
    {
        readonly List<ISequenceItem> steps = [];
        readonly List<string> log = [];

        public bool IsFast { get; set; }
        public bool Fails { get; set; }
        public string Log => string.Join(", ", log);

        public void FinishSteps()
        {
            // Works on a copy, so the list may change while a step finishes.
            foreach (var step in steps.ToArray()) step.Finish();
            steps.Clear();
        }

        public void OnDisplayPayload(DisplayPayloadInfo evt, ISequenceQueue queue)
        {
            if (Fails) throw new InvalidOperationException("as asked");
            string skipped = evt.SkippedInfo == null ? "" : " after " + string.Join(' ', evt.SkippedInfo.SkippedPayloads.Select(entry => TextOf(entry.SkippedPayload)));
            Add($"{TextOf(evt.Payload)} {evt.Context}{skipped}", queue);
        }

        public void OnAdvanceToEndOfCurrentPayload(AdvanceToEndOfDialogInfo evt, ISequenceQueue queue)
        {
            // Opens no step of its own; the step from the display is what still holds the queue.
            log.Add($"end {evt.Context}");
            if (IsFast) FinishSteps();
        }

        public void OnDismissQueue(DismissDialogQueueInfo evt, ISequenceQueue queue) => Add($"gone {evt.Context}", queue);

        void Add(string text, ISequenceQueue queue)
        {
            log.Add(text);
            steps.Add(queue.Enqueue(text, orderInSequence: 0));
        }

        static string TextOf(DialogPayload payload) => payload.Information.TryResolve<DialogMarkupText>(out var text) ? text.Text : "";
    }

    sealed class PauseService : IPauseGameService
    {
        /// <summary>
        /// Each pause request is one lens, so the count falls when its holder ends it.
        /// </summary>
        readonly LensManager<Lens> lenses = new();

        /// <summary>How many requests pause the game at the moment.</summary>
        public int Count => lenses.Lenses.Count;

        public IDestructibleLens PauseGame() => lenses.CreateLens();
    }
}
