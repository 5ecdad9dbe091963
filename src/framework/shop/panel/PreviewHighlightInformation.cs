namespace Kestra.Vantrel;

/// <summary>The icon and the texts of an offer in its purchase window.</summary>
public sealed record PreviewHighlightInformation(IFactory<UIRect, IFinishableRectContent> PreviewIconFactory, TitleAndDescriptionConfig PreviewTitleAndDescription);
