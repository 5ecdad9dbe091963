using Vell.Game.Menu;

namespace Vell.Game.Board;

/// <summary>The layout of a battle's screen: the battlefield above, and below it the console with the board.</summary>
static class BattleLayout
{
    /// <summary>From the upper edge of the screen to the console, in units of the canvas.</summary>
    public const float BattlefieldHeight = 985;

    /// <summary>The height of the console.</summary>
    public const float ConsoleHeight = ScreenInfo.ReferenceHeight - BattlefieldHeight;

    /// <summary>The height of the part of the console that covers new tiles until they enter the board.</summary>
    const float CoverHeight = 275;

    /// <summary>Places the node on the well that holds the tiles.</summary>
    public static TemplateNode PlaceOnBoard(this TemplateNode node) => node.StretchingArea(26, 1258, 1073, 922);

    /// <summary>Adds the console, which is the background of the tiles.</summary>
    public static TemplateNode AddBoardConsole(this TemplateNode screen)
    {
        var console = screen.Child("Console").StretchingArea(0, BattlefieldHeight, ScreenInfo.CanvasWidth, ConsoleHeight);
        console.Add<RawImage>(picture => picture.Texture = CreateGradient());
        console.ExtendToBottom(Palette.ConsoleBottom);
        screen.Child("Well").PlaceOnBoard().Well();
        return console;
    }

    /// <summary>Adds the upper part of the console once more, in front of the tiles, so that new tiles come out from behind it.</summary>
    public static TemplateNode AddBoardConsoleCover(this TemplateNode screen)
    {
        var cover = screen.Child("Cover").StretchingArea(0, BattlefieldHeight, ScreenInfo.CanvasWidth, CoverHeight);
        cover.Add<RawImage>(picture => (picture.Texture, picture.UvRect) = (CreateGradient(), new(0, 1 - CoverHeight / ConsoleHeight, 1, CoverHeight / ConsoleHeight)));
        cover.Child("Edge").Strip(Anchor.Top, 8).Flat(Palette.Ink);
        cover.Child("Rim").Strip(Anchor.Top, 5, -8).Flat(Palette.ConsoleRim);
        return cover;
    }

    static PixelTexture CreateGradient()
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
