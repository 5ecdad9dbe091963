namespace Vell.Game.Battle;

/// <summary>The full-screen effect for the entrance of a figure: rays and a glow in the colour of its side, drawn behind the figure.</summary>
static class EntranceTemplates
{
    /// <summary>The distance from the camera: between the figure and the scenery.</summary>
    const float Depth = StageView.Distance + 12;

    // Keyframes are a time in seconds and a value.
    static readonly StateMachine machine = new StateMachine("Entrance")
        .Trigger("In").Trigger("Out")
        .State("Away", new Clip(1).Show("Light", (0, 0)))
        .State("Bursts", new Clip(.4f).Show("Light", (0, 1)).Scale("Light", (0, .2f), (.4f, 1, Ease.Back))
            .Set<SpriteRenderer>("Light/Rays", Fade, (0, 0), (.2f, .6f)).Set<SpriteRenderer>("Light/Glow", Fade, (0, 0), (.2f, .55f)))
        .State("Shines", new Clip(1).Show("Light", (0, 1)).Scale("Light", (0, 1))
            .Set<SpriteRenderer>("Light/Rays", Fade, (0, .6f)).Set<SpriteRenderer>("Light/Glow", Fade, (0, .55f)))
        .State("Leaves", new Clip(.3f).Scale("Light", (0, 1), (.3f, 1.5f, Ease.In))
            .Set<SpriteRenderer>("Light/Rays", Fade, (0, .6f), (.3f, 0)).Set<SpriteRenderer>("Light/Glow", Fade, (0, .55f), (.3f, 0)))
        .FromAny("Bursts", duration: 0, Condition.Triggered("In"))
        .Transition("Bursts", "Shines", duration: 0, Condition.Played())
        .FromAny("Leaves", duration: 0, Condition.Triggered("Out"))
        .Transition("Leaves", "Away", duration: 0, Condition.Played())
        .NextLayer()
        .State("Turns", new Clip(24, loops: true).Turn("Light/Rays", (0, 0), (24, 360, Ease.Linear)));

    /// <summary>
    /// Adds the effects to the camera. They scale with its field of view, so that the screen is always about .4 of their units high.
    /// </summary>
    public static void Effects(TemplateNode node, Camera camera)
    {
        node.Transform.LocalPosition = new(0, 0, Depth);
        var left = Entrance(node.Child("Left"), "glow_amber", "#FFD27A");
        var right = Entrance(node.Child("Right"), "glow_coral", "#FF9DB0");
        node.Add<VellIntroEffects>(effects => (effects.leftIntroEffect, effects.rightIntroEffect, effects.parentCamera) = (left, right, camera));
    }

    /// <summary>The flash in front of the fighters with which the camera turns to a side that enters.</summary>
    public static ParticleSystem Flash(TemplateNode node)
    {
        node.Layer(Layers.Battle).Transform.LocalPosition = new(0, 0, StageView.Distance - 10);
        return node.Add<ParticleSystem>(particles =>
        {
            (particles.PlaysOnActivation, particles.SortingLayer) = (false, SortingLayers.Effects);
            particles.Style = new()
            {
                Sprite = node.Resources.Load<Sprite>("kit/fx/glow_white"),
                Material = Material.Additive,
                Rate = 0,
                Burst = 1,
                Duration = .01f,
                Lifetime = .35f,
                Speed = 0,
                Size = BattleLine.FromPixels(2600),
                Growth = (.6f, 1.3f),
                StartColor = Color.White.WithAlpha(.55f),
                EndColor = Color.White.WithAlpha(0),
                InWorldSpace = false,
                Capacity = 4,
            };
        });
    }

    /// <summary>The red light at the player's edge of the screen while the player's team is nearly beaten.</summary>
    public static SpriteRenderer Danger(TemplateNode node)
    {
        node.Transform.LocalPosition = new(-StageView.Width * .62f, StageView.CameraHeight, 6);
        node.Object.SetActive(false);
        var light = Picture(node, "kit/fx/glow_coral", order: 0, StageView.Width * 1.9f);
        // Additive light would be invisible in front of a bright sky.
        light.Material = Material.Default;
        light.Color = Color.White.WithAlpha(0);
        return light;
    }

    static SceneObject Entrance(TemplateNode node, string glow, string color)
    {
        node.Layer(Layers.Battle);
        var light = node.Child("Light", active: false).Layer(Layers.Battle);
        Picture(light.Child("Glow"), "kit/fx/" + glow, order: 0, .42f).Color = Color.White.WithAlpha(0);
        Picture(light.Child("Rays"), "kit/fx/rays", order: 1, .62f).Color = Color.FromHex(color).WithAlpha(0);
        node.Add<Animator>(animator => animator.Machine = machine);
        return node.Object;
    }

    static SpriteRenderer Picture(TemplateNode node, string sprite, int order, float size) => node.Layer(Layers.Battle).Add<SpriteRenderer>(picture =>
    {
        picture.Sprite = node.Resources.Load<Sprite>(sprite);
        picture.PixelsPerUnit = picture.Sprite.Size.Y / size;
        (picture.Material, picture.SortingLayer, picture.SortingOrder) = (Material.Additive, SortingLayers.Background, 20 + order);
    });

    static void Fade(SpriteRenderer picture, float alpha) => picture.Color = picture.Color.WithAlpha(alpha);
}
