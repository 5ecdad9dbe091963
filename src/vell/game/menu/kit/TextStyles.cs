namespace Vell.Game.Menu;

/// <summary>The text styles of the screens. Take one and change what differs: <c>TextStyles.Button with { Size = 50 }</c>.</summary>
public static class TextStyles
{
    public static readonly CornerColors TitleGold = CornerColors.Vertical(Color.FromHex("#FFF6D0"), Color.FromHex("#FFC24A"));
    public static readonly CornerColors TitleSilver = CornerColors.Vertical(Color.White, Color.FromHex("#BFB0F0"));

    /// <summary>For the ribbon at the end of a battle.</summary>
    public static readonly TextStyle Victory = Display(116) with
    {
        Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8")),
        OutlineColor = Color.FromHex("#7A2A0E"),
    };
    public static readonly TextStyle Defeat = Display(116) with { Fill = TitleSilver };

    public static readonly TextStyle ScreenTitle = Display(84) with { Fill = TitleGold, OutlineColor = Color.FromHex("#4A1A3A") };
    public static readonly TextStyle Section = Display(56);
    public static readonly TextStyle Button = Display(60);

    /// <summary>For numbers and names on cards and rows.</summary>
    public static readonly TextStyle Number = Display(46);

    /// <summary>For small numbers on bars and cards.</summary>
    public static readonly TextStyle SmallNumber = Display(32);

    /// <summary>For numbers in pills and badges, which are so dark that the text needs no outline.</summary>
    public static readonly TextStyle Counter = Display(46) with { Outline = 0, Shadow = 0 };
    public static readonly TextStyle Damage = Display(112) with
    {
        Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFC0CB")),
        OutlineColor = Color.FromHex("#7A1736"),
    };

    public static readonly TextStyle Body = new() { Size = 38, Fill = Color.FromHex("#E6DEFF") };
    public static readonly TextStyle Label = new() { Size = 38, Fill = Palette.PaleLilac };
    public static readonly TextStyle Small = new() { Size = 30, Fill = Palette.PaleLilac };

    /// <summary>For sentences on a picture instead of a panel.</summary>
    public static readonly TextStyle OnPicture = new() { Size = 46, Fill = Color.FromHex("#E6DEFF"), Shadow = 4, OutlineColor = Palette.Ink };

    /// <summary>White text with an outline and a shadow that suit its size.</summary>
    public static TextStyle Display(float size) => TextStyle.Display(size) with { OutlineColor = Palette.Ink };
}
