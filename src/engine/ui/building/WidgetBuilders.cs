namespace Vell.Engine;

/// <summary>The plain pieces of screens. Each adds one component to a template's object and gives it back.</summary>
public static class WidgetBuilders
{
    /// <summary>A screen of its own, filling the camera's view; higher orders are drawn over lower ones.</summary>
    public static TemplateNode Canvas(this TemplateNode node, int order = 0, int layer = SortingLayers.UI)
    {
        node.Layer(Layers.UI).Fill();
        node.Add<Canvas>(canvas => (canvas.SortingOrder, canvas.SortingLayer) = (order, layer));
        return node;
    }

    public static Sprite Sprite(this TemplateNode node, string name) => node.Resources.Load<Sprite>(name);

    /// <summary>A picture that fills the rectangle; <paramref name="keepsShape"/> leaves space at two sides instead of stretching it.</summary>
    public static Image Picture(this TemplateNode node, string sprite, bool keepsShape = true) =>
        node.Add<Image>(image => (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (node.Sprite(sprite), keepsShape, false));

    /// <summary>A frame whose corners keep their shape; smaller ones for small copies.</summary>
    public static Image Frame(this TemplateNode node, string sprite, float cornerScale = 1) =>
        node.Add<Image>(image => (image.Sprite, image.Type, image.SliceScale) = (node.Sprite(sprite), ImageType.Sliced, cornerScale));

    /// <summary>An area of plain colour.</summary>
    public static RawImage Flat(this TemplateNode node, Color color) =>
        node.Add<RawImage>(image => (image.Texture, image.Color) = (PixelTexture.White, color));

    /// <summary>One line in the rectangle. Too long ones shrink, then wrap.</summary>
    public static Label Text(this TemplateNode node, string text, TextStyle style, TextAlign align = TextAlign.Center) =>
        node.Add<Label>(label => (label.Text, label.Style, label.Align, label.RaycastTarget) = (text, style, align, false));

    /// <summary>Sentences in the rectangle, from its top.</summary>
    public static Label Paragraph(this TemplateNode node, string text, TextStyle style, TextAlign align = TextAlign.Center)
    {
        var label = node.Text(text, style, align);
        (label.Wrap, label.VerticalAlign) = (true, TextVerticalAlign.Top);
        return label;
    }

    public static LineLayout Row(this TemplateNode node, float spacing, Alignment alignment = Alignment.MiddleCenter) =>
        node.Add<LineLayout>(line => (line.Spacing, line.ChildAlignment) = (spacing, alignment));

    public static LineLayout Column(this TemplateNode node, float spacing, Alignment alignment = Alignment.UpperCenter) =>
        node.Add<LineLayout>(line => (line.IsVertical, line.Spacing, line.ChildAlignment) = (true, spacing, alignment));

    /// <summary>The size that layouts above give it.</summary>
    public static TemplateNode PreferredSize(this TemplateNode node, float width, float height)
    {
        node.Add<LayoutElement>(element => (element.PreferredWidth, element.PreferredHeight) = (width, height));
        return node.Size(width, height);
    }

    /// <summary>
    /// Makes the rectangle a window onto content that may be longer, and gives the content: a column that grows with its children.
    /// </summary>
    public static TemplateNode ScrollColumn(this TemplateNode node, float spacing, Padding padding = default)
    {
        var content = node.ScrollContent();
        var column = content.Column(spacing);
        (column.Padding, column.ControlsHeight) = (padding, true);
        content.Add<SizeFitter>(fitter => fitter.FitsHeight = true);
        return content;
    }

    /// <summary>The same for many rows of one kind: build the first below the content and name it in the list's <see cref="RowList.Row"/>.</summary>
    public static RowList ScrollRows(this TemplateNode node, float spacing, out TemplateNode content, Padding padding = default)
    {
        content = node.ScrollContent();
        return content.Add<RowList>(rows => (rows.Spacing, rows.Padding) = (new(spacing), padding));
    }

    static TemplateNode ScrollContent(this TemplateNode node)
    {
        node.Add<TouchArea>();
        node.Add<RectMask>();
        var content = node.Child("Content").Strip(Anchor.Top, 0);
        node.Add<ScrollView>(scroll => scroll.Content = content.UIRect);
        return content;
    }

    /// <summary>Turns and grows about its middle from now on, where it lies.</summary>
    public static TemplateNode Centered(this TemplateNode node)
    {
        var rect = node.UIRect;
        var (min, max) = (rect.OffsetMin, rect.OffsetMax);
        rect.Pivot = new(.5f);
        (rect.OffsetMin, rect.OffsetMax) = (min, max);
        return node;
    }
}
