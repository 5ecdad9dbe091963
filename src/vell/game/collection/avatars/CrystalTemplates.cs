using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>
/// The large art of crystals, one unit wide. Each group of the drawing becomes a child object, from back to front. At first only the parts of a whole
/// crystal are active; those for the opening are inactive.
/// </summary>
static class CrystalTemplates
{
    /// <summary>The width of a whole crystal's drawing, in the same unit as the sizes of its sprites.</summary>
    const float DrawingWidth = 640;

    static readonly string[] groups =
    [
        "glow", "socket", "crystal", "turn_1", "turn_2", "turn_3", "turn_4", "eyes", "eyes_open", "crack_1", "crack_2", "crack_3", "stump",
        "shard_1", "shard_2", "shard_3", "shard_4", "shard_5", "shard_6", "shard_7", "shard_8", "base", "beams", "sparkles",
    ];

    static readonly string[] initiallyActive = ["glow", "socket", "crystal", "base", "sparkles"];

    static readonly StateMachine machine = new StateMachine("Crystal")
        .Trigger(CrystalArt.OpenTrigger)
        .State("Rests")
        // The keyframes are seconds and degrees.
        .State(AnimatorProp.Rejoices, new Clip(2.4f, loops: true).Turn("crystal", (0, 0), (.15f, 7), (.4f, -6), (.6f, 3), (.8f, 0), (2.4f, 0)))
        // The animated value is the time since the opening started.
        .State(CrystalArt.OpeningState, new Clip(CrystalArt.WholeTime).Set<CrystalArt>("", static (crystal, time) => crystal.PoseAt(time),
            (0, 0), (CrystalArt.WholeTime, CrystalArt.WholeTime, Ease.Linear)))
        .FromAny(CrystalArt.OpeningState, duration: 0, Condition.Triggered(CrystalArt.OpenTrigger));

    [Template("Templates/Crystals/*")]
    static void Crystal(TemplateNode crystal)
    {
        string drawing = "kit/crystals/" + Path.GetFileName(crystal.TemplatePath);
        if (!Array.Exists(groups, group => crystal.Resources.TryLoad<Sprite>($"{drawing}/{group}") != null))
            throw new AuthoringException($"{drawing} has no parts: content/art/kit/crystals/groups.json doesn't name it");
        crystal.Rect(Anchor.Center, width: 1, height: 1);
        foreach (string group in groups)
            if (crystal.Resources.TryLoad<Sprite>($"{drawing}/{group}") is { } sprite) Add(crystal, group, sprite);
        crystal.Add<CrystalArt>();
        crystal.Add<AnimatorProp>();
        crystal.Add<Animator>(animator => animator.Machine = machine);
    }

    static void Add(TemplateNode crystal, string group, Sprite sprite)
    {
        var size = sprite.Size / DrawingWidth;
        var middle = (new Vector2(.5f) - sprite.Pivot) * size;
        crystal.Child(group, active: initiallyActive.Contains(group)).Rect(Anchor.Center, middle.X, middle.Y, size.X, size.Y).Add<Image>(image =>
        {
            (image.Sprite, image.RaycastTarget) = (sprite, false);
            if (group == "beams") image.Material = Material.Additive;
        });
    }
}
