namespace Vell.Engine;

/// <summary>The basic building blocks of screens. Each adds one component to a template's object and returns it.</summary>
public static class WidgetBuilders
{
    /// <summary>Adds a canvas that fills the camera's view. Higher orders are drawn over lower ones.</summary>
    public static TemplateNode Canvas(this TemplateNode node, int order = 0, int layer = SortingLayers.UI)
    {
        node.Layer(Layers.UI).Fill();
        node.Add<Canvas>(canvas => (canvas.SortingOrder, canvas.SortingLayer) = (order, layer));
        return node;
    }

    public static Sprite Sprite(this TemplateNode node, string name) => node.Resources.Load<Sprite>(name);

    /// <summary>
    /// Adds an image that fills the rectangle. <paramref name="keepsShape"/> keeps the sprite's proportions, and leaves space at two sides.
    /// </summary>
    public static Image Picture(this TemplateNode node, string sprite, bool keepsShape = true) =>
        node.Add<Image>(image => (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (node.Sprite(sprite), keepsShape, false));

    /// <summary>Adds a frame whose corners keep their shape. For small copies of a frame, use a smaller <paramref name="cornerScale"/>.</summary>
    public static Image Frame(this TemplateNode node, string sprite, float cornerScale = 1) =>
        node.Add<Image>(image => (image.Sprite, image.Type, image.SliceScale) = (node.Sprite(sprite), ImageType.Sliced, cornerScale));

    /// <summary>Adds an area of plain colour.</summary>
    public static RawImage Flat(this TemplateNode node, Color color) =>
        node.Add<RawImage>(image => (image.Texture, image.Color) = (PixelTexture.White, color));

    /// <summary>Adds a line of text. If it is too long, it is shrunk and then wrapped.</summary>
    public static Label Text(this TemplateNode node, string text, TextStyle style, TextAlign align = TextAlign.Center) =>
        node.Add<Label>(label => (label.Text, label.Style, label.Align, label.RaycastTarget) = (text, style, align, false));

    /// <summary>Adds a text that is wrapped and begins at the top of the rectangle.</summary>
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

    /// <summary>Sets the size that layouts above give the object.</summary>
    public static TemplateNode PreferredSize(this TemplateNode node, float width, float height)
    {
        node.Add<LayoutElement>(element => (element.PreferredWidth, element.PreferredHeight) = (width, height));
        return node.Size(width, height);
    }

    /// <summary>Turns the rectangle into a scroll view. Returns its content: a column that grows with its children.</summary>
    public static TemplateNode ScrollColumn(this TemplateNode node, float spacing, Padding padding = default)
    {
        var content = node.ScrollContent();
        var column = content.Column(spacing);
        (column.Padding, column.ControlsHeight) = (padding, true);
        content.Add<SizeFitter>(fitter => fitter.FitsHeight = true);
        return content;
    }

    /// <summary>
    /// Adds a scroll view for many rows of one kind. Build the first row below the content and assign it to <see cref="RowList.Row"/>.
    /// </summary>
    public static RowList ScrollRows(this TemplateNode node, float spacing, out TemplateNode content, Padding padding = default)
    {
        content = node.ScrollContent();
        return content.Add<RowList>(rows => (rows.Spacing, rows.Padding) = (new(spacing), padding));
    }

    static TemplateNode ScrollContent(this TemplateNode node)
    {
        node.Add<TouchArea>();
        node.Add<RectMask>();
        var content = node.Child("Content").Strip(Anchor.Top, height: 0);
        node.Add<ScrollView>(scroll => scroll.Content = content.UIRect);
        return content;
    }

    /// <summary>Moves the pivot to the centre, without moving the rectangle. It then rotates and scales about its centre.</summary>
    public static TemplateNode Centered(this TemplateNode node)
    {
        var rect = node.UIRect;
        var (min, max) = (rect.OffsetMin, rect.OffsetMax);
        rect.Pivot = new(.5f);
        (rect.OffsetMin, rect.OffsetMax) = (min, max);
        return node;
    }
}
