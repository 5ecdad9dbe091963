namespace Vell.Game.Collection;

static class RewardPreviewTemplates
{
    /// <summary>Adds a preview card at the node's centre, and a second one that looks out from behind it.</summary>
    public static RewardPreviewPair PreviewPair(this TemplateNode node, float scale, Vector2 secondPosition)
    {
        // Created first, so that the other card is drawn in front of it.
        var behind = Card("Second", secondPosition.X, secondPosition.Y);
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
