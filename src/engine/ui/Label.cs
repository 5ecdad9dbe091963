namespace Vell.Engine;

/// <summary>A text that is set in its rectangle.</summary>
public sealed class Label : Graphic
{
    TextLayout? layout;
    bool isStale = true;

    [Authored] public string Text { get; set => Change(ref field, value ?? ""); } = "";
    [Authored] public TextStyle Style { get; set => Change(ref field, value); } = TextStyle.Default;

    /// <summary>Colours, outline, shadow and material in place of the style's; font and size stay.</summary>
    [Authored] public TextStyle? Look { get; set => Change(ref field, value); }

    /// <summary>The letters' colour, or a gradient over them, in place of the style's. <see cref="Graphic.Color"/> multiplies it.</summary>
    [Authored] public CornerColors? Fill { get; set => Change(ref field, value); }
    [Authored] public TextAlign Align { get; set => Change(ref field, value); } = TextAlign.Center;
    [Authored] public TextVerticalAlign VerticalAlign { get; set => Change(ref field, value); } = TextVerticalAlign.Middle;
    [Authored] public bool Wrap { get; set => Change(ref field, value); }

    /// <summary>Shrinks text that is too long, down to 70 %; what is still too long is wrapped.</summary>
    [Authored] public bool AutoSize { get; set => Change(ref field, value); } = true;
    [Authored] public TextOverflow Overflow { get; set => Change(ref field, value); }
    [Authored] public float LineSpacing { get; set => Change(ref field, value); } = 1;

    /// <summary>Off for what players typed: it is shown as it is.</summary>
    [Authored] public bool Markup { get; set => Change(ref field, value); } = true;
    [Authored] public bool UpperCase { get; set => Change(ref field, value); }

    /// <summary>How many characters show; the others keep their place.</summary>
    [Authored]
    public int MaxVisibleCharacters
    {
        get;
        set
        {
            field = value;
            if (layout != null) layout.MaxVisibleCharacters = value;
        }
    } = int.MaxValue;

    public float FontSize
    {
        get => Style.Size;
        set
        {
            if (Style.Size != value) Style = Style with { Size = value };
        }
    }

    /// <summary>Without tags, right for the text as it is now.</summary>
    public int CharacterCount => Layout.CharacterCount;

    /// <summary>The text as it is set now: lines, carets, sizes. Change it through the label.</summary>
    public TextLayout Layout
    {
        get
        {
            layout ??= new(World.Typography);
            if (isStale) Update(layout);
            layout.UpperCase = UpperCase ? World.Typography.Culture : null;
            layout.Box = Rect.Rect;
            return layout;
        }
    }

    public override Vector2 PreferredSize => new(Layout.PreferredWidth, Layout.PreferredHeight(Rect.Rect.Width));

    public override LayoutSize GetLayoutSize(int axis) =>
        new(-1, axis == 0 ? Layout.PreferredWidth : Layout.PreferredHeight(Rect.Rect.Width), -1);

    protected internal override void DrawGraphic(GraphicContext context)
    {
        var text = Layout;
        text.Fill = EffectiveFill;
        text.Draw(context.List, Transform.LocalToWorld, context.Tint.WithAlpha(context.Tint.A * Color.A), context.Pixels);
    }

    CornerColors EffectiveFill
    {
        get
        {
            var fill = Fill ?? (Look ?? Style).Fill;
            return Color is { R: 1, G: 1, B: 1 } ? fill : fill * Color.WithAlpha(1);
        }
    }

    void Update(TextLayout text)
    {
        isStale = false;
        text.Text = Text;
        text.Style = Look == null ? Style : Look with { Font = Style.Font, Size = Style.Size };
        text.Align = Align;
        text.VerticalAlign = VerticalAlign;
        text.Wrap = Wrap;
        text.AutoSize = AutoSize;
        text.Overflow = Overflow;
        text.LineSpacing = LineSpacing;
        text.Markup = Markup;
        text.MaxVisibleCharacters = MaxVisibleCharacters;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isStale = true;
        if (IsActiveAndEnabled) MarkLayoutChanged();
    }
}
