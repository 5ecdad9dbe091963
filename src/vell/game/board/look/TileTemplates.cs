/*
 * Builds the object trees of the board's tiles, one for each registered template path. Tile takes
 * the last part of the path as a key into the table of looks, then creates the body with its flash
 * and shadow and hands them to a TileLook, which animates them during play. Bud runs the same
 * steps first and then adds a dream picture and the state machine that fades it in and out.
 */
namespace Vell.Game.Board;

/// <summary>The art of all tiles.</summary>
static class TileTemplates
{
    /// <summary>A tile's picture is 160 units wide, which take up 136 units on the board.</summary>
    const float PixelsPerWorldUnit = BoardTemplates.CanvasUnitsPerWorldUnit * 160 / 136;

    static readonly Material flashMaterial = CreateWhiteSilhouette();

    // The keys of clips are (seconds, value).
    static readonly StateMachine sleepMachine = new StateMachine("Sleeping bud").Trigger("Dream")
        .State("Quiet", new Clip(1).Set<SpriteRenderer>("Body/Dream", SetAlpha, (0, 0)))
        .State("Dreams", new Clip(1.8f)
            .Set<SpriteRenderer>("Body/Dream", SetAlpha, (0, 0), (.3f, 1), (1.3f, 1), (1.8f, 0))
            .Move("Body/Dream", (0, Vector2.Zero), (1.8f, new Vector2(.02f, .07f), Ease.Out)))
        .FromAny("Dreams", duration: .05f, Condition.Triggered("Dream"))
        .Transition("Dreams", "Quiet", duration: 0, Condition.Played());

    /// <summary>
    /// Each key must equal the last part of a template path, or the lookup in Tile throws. The
    /// first value names a sprite below kit/tiles/, and the second becomes the colour of the tile's
    /// sparks.
    /// </summary>
    static readonly Dictionary<string, (string Sprite, string Color)> looks = new()
    {
        ["Smart"] = ("base_smart", "#4FF0D6"),
        ["Relic"] = ("base_relic", "#FFC45A"),
        ["Speed"] = ("base_speed", "#62B4FF"),
        ["Strength"] = ("base_strength", "#FF7A6B"),
        ["Ability1"] = ("base_ability1", "#B97BFF"),
        ["Ability2"] = ("base_ability2", "#FF82C6"),
        ["Ability3"] = ("base_ability3", "#A6E85C"),
        ["TypeTide"] = ("type_tide", "#7CC4FF"),
        ["TypeEmber"] = ("type_ember", "#FF9440"),
        ["TypeStone"] = ("type_stone", "#E8C08C"),
        ["TypeGale"] = ("type_gale", "#C9E8FF"),
        ["TypeBloom"] = ("type_bloom", "#C6F06A"),
        ["Bud"] = ("bud", "#FFE568"),
        ["Bubble"] = ("bubble", "#9FE4FF"),
    };

    /// <summary>
    /// The path of the bud isn't listed here, because Bud registers it and calls this method
    /// itself.
    /// </summary>
    [Template("Prefabs/Tiles/Smart"), Template("Prefabs/Tiles/Relic"), Template("Prefabs/Tiles/Speed"), Template("Prefabs/Tiles/Strength")]
    [Template("Prefabs/Tiles/Ability1"), Template("Prefabs/Tiles/Ability2"), Template("Prefabs/Tiles/Ability3")]
    [Template("Prefabs/Tiles/TypeTide"), Template("Prefabs/Tiles/TypeEmber"), Template("Prefabs/Tiles/TypeStone")]
    [Template("Prefabs/Tiles/TypeGale"), Template("Prefabs/Tiles/TypeBloom"), Template("Prefabs/Tiles/Bubble")]
    static void Tile(TemplateNode tile)
    {
        // "Prefabs/Tiles/TypeTide" gives the key "TypeTide", and so the sprite "type_tide" and the
        // colour "#7CC4FF".
        var (sprite, color) = looks[tile.TemplatePath[(tile.TemplatePath.LastIndexOf('/') + 1)..]];
        var body = tile.Child("Body");
        // As a child of the body, the shadow follows the position and scale that TileLook gives
        // the body. Its lower sorting order still puts it behind.
        var shadow = body.Child("Shadow").Place(.012f, -.03f);
        tile.Add<TileLook>(look =>
        {
            look.color = Color.FromHex(color);
            look.darkness = tile.Add<TileDarkenController>();
            // The orders 0, 1 and 2 for shadow, body and flash are the ones that TileLook restores
            // when a tile is no longer held.
            look.body = AddPicture(body, "kit/tiles/" + sprite, 1);
            look.flash = AddPicture(body.Child("Flash"), "kit/tiles/" + sprite, 2);
            look.flash.Material = flashMaterial;
            look.shadow = AddPicture(shadow, "kit/tiles/" + sprite, 0);
            (look.shadow.Color, look.flash.Enabled, look.shadow.Enabled) = (Color.FromHex("#0D0626").WithAlpha(.45f), false, false);
        });
    }

    /// <summary>The bud, which is asleep and sometimes shows its dream.</summary>
    [Template("Prefabs/Tiles/Bud")]
    static void Bud(TemplateNode tile)
    {
        // Must come first, because it creates the body that is looked up below.
        Tile(tile);
        tile.Add<Animator>(animator => animator.Machine = sleepMachine);
        // Uses the existing body: Child would add a second one, below which the animation wouldn't find the dream.
        var body = new TemplateNode(tile.Transform.Find("Body")!.Object, tile.TemplatePath, tile.Resources);
        var dream = AddPicture(body.Child("Dream"), "kit/tiles/bud_dream", 3);
        // Invisible until the "Dreams" state raises the alpha to 1 within .3 seconds.
        dream.Color = Color.White.WithAlpha(0);
    }

    static SpriteRenderer AddPicture(TemplateNode node, string sprite, int order) => node.Add<SpriteRenderer>(picture =>
        (picture.Sprite, picture.PixelsPerUnit, picture.SortingOrder) = (node.Resources.Load<Sprite>(sprite), PixelsPerWorldUnit, order));

    /// <summary>
    /// Keeps red, green and blue, so the clips change only the opacity.
    /// </summary>
    static void SetAlpha(SpriteRenderer picture, float alpha) => picture.Color = picture.Color.WithAlpha(alpha);

    /// <summary>Creates a material that shows a picture in plain white.</summary>
    static Material CreateWhiteSilhouette()
    {
        var white = new Material("Tile flash", Shaders.Flash);
        white.Set("Amount", 1);
        return white;
    }
}
