using Vell.Game.Menu;

namespace Vell.Game.Board;

/// <summary>The layout of a battle's screen: the fight above, and below it the console with the board.</summary>
static class BattleLayout
{
    /// <summary>From the upper edge of the screen to the console, in units of the canvas.</summary>
    public const float FightHeight = 985;
    public const float Height = ScreenInfo.ReferenceHeight - FightHeight;

    /// <summary>The height of the part of the console that covers new tiles until they enter the board.</summary>
    const float CoverHeight = 275;

    /// <summary>Places the node on the well that holds the tiles.</summary>
    public static TemplateNode OnBoard(this TemplateNode node) => node.Area(26, 1258, 1073, 922);

    /// <summary>Adds the background of the tiles.</summary>
    public static TemplateNode Console(this TemplateNode screen)
    {
        var console = screen.Child("Console").Area(0, FightHeight, ScreenInfo.CanvasWidth, Height);
        console.Add<RawImage>(picture => picture.Texture = Gradient());
        console.ExtendToBottom(Palette.ConsoleBottom);
        screen.Child("Well").OnBoard().Well();
        return console;
    }

    /// <summary>Adds the upper part of the console once more, in front of the tiles, so that new tiles come out from behind it.</summary>
    public static TemplateNode ConsoleCover(this TemplateNode screen)
    {
        var cover = screen.Child("Cover").Area(0, FightHeight, ScreenInfo.CanvasWidth, CoverHeight);
        cover.Add<RawImage>(picture => (picture.Texture, picture.UvRect) = (Gradient(), new(0, 1 - CoverHeight / Height, 1, CoverHeight / Height)));
        cover.Child("Edge").Strip(Anchor.Top, 8).Flat(Palette.Ink);
        cover.Child("Rim").Strip(Anchor.Top, 5, -8).Flat(Palette.ConsoleRim);
        return cover;
    }

    static PixelTexture Gradient()
    {
        const int Steps = 128;
        var texture = new PixelTexture("Console", 1, Steps) { IsOpaque = true };
        for (int i = 0; i < Steps; i++)
        {
            var color = Color.Lerp(Palette.ConsoleTop, Palette.ConsoleBottom, i / (Steps - 1f)) * 255;
            (texture.Pixels[i * 4], texture.Pixels[i * 4 + 1], texture.Pixels[i * 4 + 2], texture.Pixels[i * 4 + 3]) =
                ((byte)color.R, (byte)color.G, (byte)color.B, 255);
        }
        return texture;
    }
}
