namespace Vell.Engine;

/// <summary>A text that is shown in its rectangle.</summary>
public sealed class Label : Graphic
{
    TextLayout? layout;
    bool isStale = true;

    [Authored] public string Text { get; set => Change(ref field, value ?? ""); } = "";
    [Authored] public TextStyle Style { get; set => Change(ref field, value); } = TextStyle.Default;

    /// <summary>A style whose colours, outline, shadow and material are used instead. The font and size stay the same.</summary>
    [Authored] public TextStyle? Look { get; set => Change(ref field, value); }

    /// <summary>A colour or gradient for the letters, instead of the style's. <see cref="Graphic.Color"/> multiplies it.</summary>
    [Authored] public CornerColors? Fill { get; set => Change(ref field, value); }
    [Authored] public TextAlign Align { get; set => Change(ref field, value); } = TextAlign.Center;
    [Authored] public TextVerticalAlign VerticalAlign { get; set => Change(ref field, value); } = TextVerticalAlign.Middle;
    [Authored] public bool Wrap { get; set => Change(ref field, value); }

    /// <summary>Whether text that is too long is shrunk, down to 70 %. What is still too long is wrapped.</summary>
    [Authored] public bool AutoSize { get; set => Change(ref field, value); } = true;
    [Authored] public TextOverflow Overflow { get; set => Change(ref field, value); }
    [Authored] public float LineSpacing { get; set => Change(ref field, value); } = 1;

    /// <summary>Whether the text may contain markup tags. Turn this off for text that players have typed, which is shown as it is.</summary>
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

    /// <summary>The number of characters of the current text, without tags.</summary>
    public int CharacterCount => Layout.CharacterCount;

    /// <summary>The layout of the current text, for reading lines, carets and sizes. To change it, use the label's properties.</summary>
    public TextLayout Layout
    {
        get
        {
            layout ??= new(World.Typography);
            if (isStale) Update(layout);
            // Set each time, because the label isn't notified when the language or its rectangle changes.
            layout.UpperCase = UpperCase ? World.Typography.Culture : null;
            layout.Box = Rect.Rect;
            return layout;
        }
    }

    public override Vector2 PreferredSize => new(Layout.PreferredWidth, Layout.PreferredHeight(Rect.Rect.Width));

    public override LayoutSize GetLayoutSize(int axis) =>
        LayoutSize.None with { Preferred = axis == 0 ? Layout.PreferredWidth : Layout.PreferredHeight(Rect.Rect.Width) };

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
