namespace Vell.Game.Collection;

static class RewardPreviewTemplates
{
    /// <summary>A card for something that nobody owns yet, around the object's middle; a second one looks out from behind it.</summary>
    public static RewardPreviewPair PreviewPair(this TemplateNode node, float scale, Vector2 second)
    {
        var behind = Card("Second", second.X, second.Y);
        var first = Card("First", 0, 0);
        behind.Object.SetActive(false);
        return node.Add<RewardPreviewPair>(pair => (pair.card, pair.secondCard) = (first, behind));

        RewardPreviewCard Card(string name, float x, float y)
        {
            var card = node.Child(name).Rect(Anchor.Center, x, y).PreviewCard();
            card.Transform.LocalScale = new(scale);
            return card;
        }
    }
}
