/*
 * Lists the .ogg files below "audio" as rows that play them, under a panel with a level bar for
 * each mixer group. The rows share a single AudioSource: effects are played over one another,
 * while music becomes the source's clip and so replaces the previous piece. The panel grows with
 * the number of groups, and the button and the list below move down with it.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Every sound effect and piece of music, and the level of each mixer group.</summary>
sealed class SoundsPage : GalleryPage
{
    public override string Name => "Sounds";

    public override void Build(TemplateNode page)
    {
        var resources = page.Resources;
        // The extension is cut off because the resources are loaded by paths without one.
        string[] clips = [.. resources.FilesBelow("audio", ".ogg").Select(file => file[..^".ogg".Length])];
        var mixer = resources.Load<AudioMixer>("audio/MainMixer");
        World.Current.Sound.RegisterMixer(mixer);
        // Adding 1 before halving rounds the rows up: 5 groups need 3 rows, and the panel is 74 *
        // 3 + 40 = 262 high.
        var meters = page.Child("Meters").At(42, 210, 1041, 74 * ((mixer.Groups.Count + 1) / 2) + 40).Panel();
        for (int i = 0; i < mixer.Groups.Count; i++)
        {
            var group = mixer.Groups[i];
            float x = 80 + i % 2 * 490, y = 230 + i / 2 * 74;
            meters.Child("Name").At(x, y, 215, 64).Text(group.Name, TextStyles.Small, TextAlign.Left);
            meters.Child("Level").At(x + 228, y + 8, 242, 48).Bar(KitPanels.BarColor.Xp, 0).Object.Add<Meter>(meter => meter.Group = group);
        }

        // Repeats the panel's row count, so both have to change together. With 5 groups, top is
        // 492, which is 20 below the panel's end at 472.
        float top = 270 + 74 * ((mixer.Groups.Count + 1) / 2);
        // Falls back to the master group if the mixer has no group named "Music".
        var source = page.Add<AudioSource>(source => source.Group = mixer.FindGroup("Music") ?? mixer.Master);
        page.Child("Stop").At(42, top, 1041, 118).Button(KitColor.Coral, "Stop all sounds", "kit/icons/silence", 44).OnClick += source.Stop;
        // The height is what remains down to y = 2202, whatever the panel takes.
        var rows = page.Child("Clips").StretchingArea(42, top + 140, 1041, 2202 - top - 140).ScrollRows(10, out var content);
        (rows.Columns, rows.Padding) = (2, new(0, 0, 0, 40));
        var row = content.Child("Clip").Rect(Anchor.Top, 0, 0, 515, 110);
        // A panel instead of a tile, which would play its own sound.
        row.Centered().LightPanel();
        row.Add<Button>();
        row.Child("Text").Fill(30, 0, 30, 8).Text("", TextStyles.Label with { Fill = Color.White }, TextAlign.Left);
        rows.Row = row.Object;
        // Cuts the first folder from the shown name, so "audio/effects/node_select" reads
        // "effects/node_select". The row's index is asked for at the click, so the row plays the
        // clip it stands for at that moment.
        rows.Show(clips.Length, (row, i) => row.GetInChildren<Label>(includeInactive: true)!.Text = clips[i][(clips[i].IndexOf('/') + 1)..],
            row => row.Get<Button>()!.OnClick += () => Play(clips[rows.IndexOf(row)]));

        void Play(string name)
        {
            var clip = resources.Load<AudioClip>(name);
            // A one-shot leaves the source's clip alone, so effects can overlap each other and the
            // music.
            if (!name.Contains("music")) { source.PlayOneShot(clip); return; }
            (source.Clip, source.Loop) = (clip, name.EndsWith("loop"));
            source.Play();
        }
    }

    /// <summary>Shows a mixer group's level. The bar rises at once and falls slowly, so that short peaks can be seen.</summary>
    sealed class Meter : Component
    {
        public AudioMixerGroup Group = null!;

        /// <summary>
        /// The value falls by 1.5 per second, so a full bar needs two thirds of a second to empty.
        /// Unscaled time keeps it falling when the game's time is slowed or stopped.
        /// </summary>
        protected override void Frame() => Get<Bar>()!.Value = Math.Max(Group.Level, Get<Bar>()!.Value - World.Time.UnscaledDelta * 1.5f);
    }
}
