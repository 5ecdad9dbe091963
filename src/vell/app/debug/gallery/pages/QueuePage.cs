/*
 * Feeds a QueueSystem with timed segments and draws its state. A tap on a kind's button adds a new
 * TimedSegment, and the queue's events and the start of a segment call ShowQueue, which redraws
 * the current segment and the waiting ones. Playback passes the time of each frame to the current
 * segment, which resolves its promise once its seconds are over. That promise is how the queue
 * learns that the segment has finished.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A queue that can be filled: stories are interrupted and play again, rewards are never interrupted, and an alarm goes first.</summary>
sealed class QueuePage : GalleryPage
{
    /// <summary>
    /// Name is the button's text and also the name of its child object, by which Interact finds it,
    /// so names must be unique. Icon is the last part of a path under kit/icons/. Info goes to the
    /// base segment unchanged and holds the rules that the queue applies.
    /// </summary>
    sealed record Kind(string Name, string Icon, KitColor Color, float Seconds, QueueSegmentInfo Info, string Description);

    // Checkpoints limit which segments RegenerateSegment puts back into the queue. This page doesn't call it, so they change nothing here.
    static readonly Kind[] kinds =
    [
        new("Story", "document", KitColor.Violet, 3, new(Interruptable: true, CheckPoint: false, Disposable: false, Priority: 0), "interruptible, plays again"),
        new("Hint", "info", KitColor.Teal, 3, new(Interruptable: true, CheckPoint: false, Disposable: true, Priority: 0), "interruptible, then dropped"),
        new("Reward", "gift", KitColor.Amber, 3, new(Interruptable: false, CheckPoint: false, Disposable: false, Priority: 1), "not interruptible"),
        new("Alarm", "energy", KitColor.Coral, 1.5f, new(Interruptable: false, CheckPoint: true, Disposable: true, Priority: 2), "goes before all others"),
    ];

    public override string Name => "Queue";

    public override void Build(TemplateNode page)
    {
        var queue = new QueueSystem(autoPlay: true);
        var stage = page.Child("Stage").At(42, 210, 1041, 380).Panel();
        var icon = stage.Child("Icon").At(92, 270, 260, 260).Picture("kit/icons/timer");
        var name = stage.Child("Name").At(390, 290, 640, 100).Text("", TextStyles.Section, TextAlign.Left);
        var bar = stage.Child("Bar").At(390, 420, 640, 64).Bar(KitPanels.BarColor.Xp, 0);

        page.Child("Waiting").StretchingArea(42, 610, 1041, 770).Well();
        page.Child("Title").At(82, 626, 961, 64).Text("Waiting", TextStyles.Label, TextAlign.Left);
        var rows = page.Child("Rows").StretchingArea(66, 700, 993, 660).ScrollRows(10, out var content);
        var row = content.Child("Row").Rect(Anchor.Top, 0, 0, 993, 120);
        row.LightPanel();
        row.Child("Icon").Rect(Anchor.Left, 30, 4, 84, 84).Picture("kit/icons/timer");
        row.Child("Name").Fill(150, 0, 40, 8).Text("", TextStyles.Label with { Fill = Color.White }, TextAlign.Left);
        // This row is the pattern for the list. ShowQueue looks up its children by the names Icon
        // and Name, so renaming them here breaks the lookup there.
        rows.Row = row.Object;

        page.Add<Playback>(playback => (playback.Queue, playback.Bar) = (queue, bar));
        queue.OnQueueSegmentAdded += _ => ShowQueue();
        queue.OnQueueSegmentRemoved += _ => ShowQueue();
        queue.OnQueueSegmentInterrupted += ShowQueue;
        // The queue's events cover added, removed and interrupted segments and the change between
        // running and idle. The start of a segment is reported by the segment itself, through the
        // callback it gets below.
        queue.IsRunningAnySegments.OnValueChanged += ShowQueue;

        for (int i = 0; i < kinds.Length; i++)
        {
            var kind = kinds[i];
            // Two columns, filled row by row: the Alarm has i = 3, so it lands at x = 42 + 1 * 532
            // = 574 and y = 1400 + 1 * 250 = 1650.
            var (x, y) = (42 + i % 2 * 532, 1400 + i / 2 * 250);
            // Each tap needs a segment of its own, because a segment keeps its played time and a
            // promise that is resolved once. Since kind is declared inside the loop, each handler
            // keeps its own.
            page.Child(kind.Name).At(x, y, 509, 164).Button(kind.Color, kind.Name, "kit/icons/" + kind.Icon, 48).OnClick += () =>
                queue.AddQueueSegment(new TimedSegment(kind, ShowQueue), insertFront: false);
            page.Child("About").At(x, y + 168, 509, 56).Text(kind.Description, TextStyles.Small);
        }
        page.Child("Panel").At(42, 1900, 509, 150).LightPanel();
        page.Child("Name").At(92, 1925, 200, 92).Text("Running", TextStyles.Label with { Fill = Color.White }, TextAlign.Left);
        page.Child("Runs").At(350, 1925, 156, 92).Toggle(isOn: true).OnChanged += isOn =>
        {
            if (isOn) queue.Run();
            else queue.Stop();
            ShowQueue();
        };
        page.Child("Clear").At(574, 1900, 509, 150).Button(KitColor.Violet, "Clear", "kit/icons/close", 48).OnClick += () =>
        {
            queue.Clear();
            ShowQueue();
        };
        ShowQueue();

        void ShowQueue()
        {
            // Without a current segment this is null, which gives the dimmed timer icon and the
            // text for an idle queue.
            var current = (queue.CurrentQueueSegment as TimedSegment)?.Kind;
            icon.Sprite = page.Sprite("kit/icons/" + (current?.Icon ?? "timer"));
            icon.Color = Color.White.WithAlpha(current == null ? .3f : 1);
            name.Text = current?.Name ?? "Nothing is playing";
            // The current segment is filtered out because it already has its place on the stage.
            // The list is a snapshot, so the count and the indices used by the row callback belong
            // together even if the queue changes later. The cast holds because this page adds
            // nothing but TimedSegments.
            var waitingSegments = queue.RemainingSegments.Cast<TimedSegment>().Where(segment => segment != queue.CurrentQueueSegment).ToList();
            rows.Show(waitingSegments.Count, (row, i) =>
            {
                row.Transform.Find("Icon")!.Object.Get<Image>()!.Sprite = page.Sprite("kit/icons/" + waitingSegments[i].Kind.Icon);
                row.Transform.Find("Name")!.Object.Get<Label>()!.Text = waitingSegments[i].Kind.Name;
            });
        }
    }

    public override void Interact(SceneObject page)
    {
        // The Alarm is added last but has the highest priority, 2, and the first Story can be
        // interrupted, so these clicks show both the reordering and an interruption.
        foreach (string kind in (ReadOnlySpan<string>)["Story", "Hint", "Reward", "Story", "Alarm"])
            page.Transform.Find(kind)!.Object.Get<Button>()!.Click();
    }

    /// <summary>A segment that lasts a fixed number of seconds. After an interruption it starts from the beginning.</summary>
    sealed class TimedSegment(Kind kind, Action onStarted) : BaseSegment(kind.Info)
    {
        readonly Deferred finished = new();
        float playedSeconds;

        public Kind Kind => kind;
        /// <summary>
        /// Limited to 1 because the last frame usually overshoots: an Alarm of 1.5 seconds that has
        /// played 1.6 would otherwise give about 1.07.
        /// </summary>
        public float Progress => Math.Min(1, playedSeconds / kind.Seconds);
        public override string SegmentName => kind.Name;
        public override IPromise SegmentFinished => finished;

        public override void StartSegment() => onStarted();
        /// <summary>
        /// Clearing the time is what makes an interrupted segment start from the beginning when it
        /// is played again.
        /// </summary>
        public override void StopSegment() => playedSeconds = 0;

        public void Play(float seconds)
        {
            // Time adds up until it reaches the kind's seconds: a Hint of 3 seconds with frames of
            // half a second resolves in the sixth call.
            playedSeconds += seconds;
            if (playedSeconds >= kind.Seconds) finished.Resolve();
        }
    }

    /// <summary>Advances the current segment and shows its progress.</summary>
    sealed class Playback : Component
    {
        public QueueSystem Queue = null!;
        public Bar Bar = null!;

        /// <summary>
        /// The current segment is read a second time after Play, because Play may finish it and the
        /// queue may have moved on by then. The bar then shows the progress of the next segment, or
        /// 0 if there is none. Unscaled time keeps the playback independent of the time scale.
        /// </summary>
        protected override void Frame()
        {
            (Queue.CurrentQueueSegment as TimedSegment)?.Play(World.Time.UnscaledDelta);
            Bar.Value = (Queue.CurrentQueueSegment as TimedSegment)?.Progress ?? 0;
        }
    }
}
