/*
 * Animates a planet's place, size and colour with a timeline, and offers widgets that control its
 * director. Build fills three Track objects with clips, binds them to the planet and lets each
 * draw its clips as bars. While the timeline runs, the director calls Mix with the clips' weights;
 * Mix adds up the weighted values and passes the sum to the track's callback. A further track
 * rests the planet's idle animator meanwhile. TimeMarker and the bars share PositionOf, so the
 * marker lines up with the clips.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A timeline of three tracks whose clips blend. It can be played, held at its end, repeated, slowed down and moved by hand.</summary>
sealed class TimelinePage : GalleryPage
{
    /// <summary>The length of the timeline, in seconds.</summary>
    const double TimelineLength = 6;
    /// <summary>
    /// The time axis runs from x = 92 to 1033, which leaves a margin of 50 on both sides of the
    /// panel.
    /// </summary>
    const float Left = 92, Width = 941;

    // The empty path means the animated object itself.
    static readonly StateMachine idleMachine = new StateMachine("Idle planet").State("Turns", new Clip(4, loops: true).Turn("", (0, 0), (4, 360, Ease.Linear)));

    public override string Name => "Timeline";

    public override void Build(TemplateNode page)
    {
        var stage = page.Child("Stage").StretchingArea(42, 210, 1041, 700).Well();
        var planet = stage.Child("Planet").Rect(Anchor.Center, 0, 0, 230, 230);
        var idleAnimator = planet.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (idleMachine, true));
        var picture = planet.Picture("kit/icons/planet_bloom");

        page.Child("Panel").At(42, 930, 1041, 500).Panel();
        var asset = new Timeline("Journey") { FixedDuration = TimelineLength };
        // Each callback treats zero as neutral: the centre, a scale of 1, and white. A moment
        // without clips therefore shows the plain planet, and "Ember" at full weight gives the
        // colour (1, .5, .4).
        Track[] tracks =
        [
            new("Place", (planet, value) => planet.AnchoredPosition = new(value.X, value.Y)),
            new("Size", (planet, value) => planet.LocalScale = new(1 + value.X)),
            new("Colour", (_, value) => picture.Color = new(1 - value.X, 1 - value.Y, 1 - value.Z)),
        ];
        // These clips overlap from 1.2 to 2 and from 3 to 3.8 seconds, and there the planet glides
        // from one place to the next.
        tracks[0].Add("Left", 0, 2, new(-340, -200, 0, 0)).Add("Up", 1.2, 2.6, new(0, 240, 0, 0)).Add("Right", 3, 3, new(340, -160, 0, 0));
        // These clips don't touch, so they need eases to avoid jumps. "Larger" grows from 1 to 1.8
        // seconds, stays at a scale of 1.8 until 2.2, and is gone at 3.
        tracks[1].Add("Larger", 1, 2, new(.8f, 0, 0, 0), ease: .8).Add("Smaller", 4, 1.6, new(-.5f, 0, 0, 0), ease: .5);
        tracks[2].Add("Ember", .5, 1.8, new(0, .5f, .6f, 0), ease: .5).Add("Frost", 3.4, 2, new(.6f, .2f, 0, 0), ease: .7);
        asset.RootTracks.AddRange(tracks);

        var director = stage.Add<TimelineDirector>(director =>
            (director.Asset, director.IsUnscaled, director.Wrap, director.PlaysOnActivation) = (asset, true, TimelineWrap.Loop, true));
        for (int i = 0; i < tracks.Length; i++)
        {
            director.Bind(tracks[i], planet.UIRect);
            // Has to follow the Add calls above, because it draws the clips that the track has at
            // this moment.
            tracks[i].Show(page, 970 + i * 140);
        }
        // Disables the planet's own animator while the timeline moves the planet.
        var restTrack = new AnimatorActiveTrack("Rest") { Clips = { new("Rest", start: 0, TimelineLength) } };
        asset.RootTracks.Add(restTrack);
        director.Bind(restTrack, idleAnimator);
        // Wakes the animator after a stop, so that the planet goes back to its idle turning.
        director.OnStopped += _ => idleAnimator.Enabled = true;
        // The line is 8 wide and starts 4 to the left of the axis, so its middle marks the time.
        page.Child("Head").At(Left - 4, 956, 8, 440).Flat(Color.White).Object.Add<TimeMarker>(head => head.Director = director);

        page.Child("Play").At(42, 1460, 336, 164).Button(KitColor.Amber, "Play").OnClick += () =>
        {
            // At the end there is nothing left to play, so the timeline starts over. After a pause
            // it goes on from where it was.
            if (director.Time >= TimelineLength) director.Time = 0;
            director.Play();
        };
        page.Child("Pause").At(394, 1460, 336, 164).Button(KitColor.Violet, "Pause").OnClick += director.Pause;
        page.Child("Stop").At(746, 1460, 337, 164).Button(KitColor.Violet, "Stop").OnClick += director.Stop;
        page.Child("Panel").At(42, 1640, 1041, 420).Panel();
        page.Child("Name").At(92, 1676, 400, 136).Text("At the end", TextStyles.Label, TextAlign.Left);
        // The index of a choice is cast to TimelineWrap and back, which works only while the
        // enum's values count up from 0 without gaps.
        var wrap = page.Child("Wrap").At(500, 1676, 543, 136).DropDown(Enum.GetNames<TimelineWrap>());
        // Set before the handler is attached, so that showing the current mode doesn't count as a
        // choice.
        wrap.SelectedIndex = (int)director.Wrap;
        wrap.OnChanged += choice => director.Wrap = (TimelineWrap)choice;
        page.Child("Name").At(92, 1832, 400, 90).Text("Speed", TextStyles.Label, TextAlign.Left);
        page.Child("Speed").At(400, 1832, 643, 90).Slider(value: 1, max: 2).OnChanged += speed => director.Speed = speed;
        page.Child("Name").At(92, 1936, 400, 90).Text("Time", TextStyles.Label, TextAlign.Left);
        page.Child("Time").At(400, 1936, 643, 90).Slider(value: 0, max: (float)TimelineLength).OnChanged += time =>
        {
            // A stopped director wouldn't apply the time, so it has to be started and paused.
            director.Play();
            director.Pause();
            director.Time = time;
            // A paused director doesn't move on by itself, so the new time has to be applied
            // explicitly.
            director.Evaluate();
        };
    }

    /// <summary>
    /// At 3.6 seconds "Up" and "Right" overlap and "Frost" is easing in, so place and colour are
    /// both caught in a blend.
    /// </summary>
    public override void Interact(SceneObject page) => page.Transform.Find("Time")!.Object.Get<Slider>()!.Value = 3.6f;

    /// <summary>Returns the x coordinate that stands for a time.</summary>
    static float PositionOf(double time) => Left + (float)(time / TimelineLength) * Width;

    /// <summary>Mixes the values of its clips by their weights, and highlights the clips that contribute.</summary>
    /// <param name="apply">Applies the mixed value to the planet. A track uses as many of the vector's components as it needs.</param>
    sealed class Track(string name, Action<UIRect, Vector4> apply) : TimelineTrack(name)
    {
        static readonly Color idleColor = new(.5f, .5f, .6f);

        /// <summary>
        /// One bar for each clip, in the order of Clips. Mix relies on that order, and on Show
        /// having filled the list before.
        /// </summary>
        readonly List<Image> bars = [];

        /// <summary>
        /// Stores the value as the clip's data, which Mix casts back to Vector4, so a clip with
        /// other data would fail there. Returns the track so that calls can be chained.
        /// </summary>
        public Track Add(string name, double start, double duration, Vector4 value, double ease = 0)
        {
            Clips.Add(new(name, start, duration, value) { EaseIn = ease, EaseOut = ease });
            return this;
        }

        public void Show(TemplateNode page, float y)
        {
            page.Child("Track").At(Left, y, 400, 44).Text(Name, TextStyles.Small, TextAlign.Left);
            foreach (var clip in Clips)
            {
                // Start and width use the same scale: a clip of 2 seconds is 941 / 3, or about
                // 314, wide.
                var bar = page.Child("Clip").At(PositionOf(clip.Start), y + 46, (float)(clip.Duration / TimelineLength) * Width, 78);
                bars.Add(bar.Frame("kit/frames/panel_light", .5f));
                bar.Child("Name").Fill(20, 0, 20, 6).Text(clip.DisplayName, TextStyles.Small with { Fill = Color.White }, TextAlign.Left);
            }
        }

        protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
        {
            var value = Vector4.Zero;
            for (int i = 0; i < inputs.Length; i++)
            {
                // The weights are used as they come. With "Up" and "Right" at one half each, the
                // sum is (170, 40); a single clip at one half gives half its value, which lies
                // nearer to the neutral state.
                value += (Vector4)inputs[i].Clip.Data! * inputs[i].Weight;
                // Input i belongs to bar i, so the bar's brightness shows the weight: grey at 0,
                // white at 1.
                bars[i].Color = Color.Lerp(idleColor, Color.White, inputs[i].Weight);
            }
            apply((UIRect)bound!, value);
        }
    }

    /// <summary>A line at the timeline's current time.</summary>
    sealed class TimeMarker : Component
    {
        float start;

        public TimelineDirector Director = null!;

        /// <summary>
        /// Remembers where the layout has put the line for time 0, before LateFrame first moves it.
        /// </summary>
        protected override void Start() => start = ((UIRect)Transform).AnchoredPosition.X;

        /// <summary>
        /// Runs late in the frame, so that the director's time has already advanced when it is
        /// read.
        /// </summary>
        protected override void LateFrame()
        {
            var rect = (UIRect)Transform;
            // Left is subtracted to turn the position into a distance from time 0, 470.5 at 3
            // seconds. Added to the remembered start, it keeps the line's centring.
            rect.AnchoredPosition = new(start + PositionOf(Director.Time) - Left, rect.AnchoredPosition.Y);
        }
    }
}
