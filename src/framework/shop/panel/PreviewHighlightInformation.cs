namespace Kestra.Vantrel;

/// <summary>What stands for an offer in its purchase window.</summary>
public sealed record PreviewHighlightInformation(IFactory<UIRect, IFinishableRectContent> PreviewIconFactory, TitleAndDescriptionConfig PreviewTitleAndDescription);
