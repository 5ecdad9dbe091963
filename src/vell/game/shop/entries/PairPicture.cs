namespace Vell.Game.Shop;

/// <summary>Shows two who come together: the first in front.</summary>
sealed class PairPicture(IFactory<UIRect, IFinishableRectContent> first, IFactory<UIRect, IFinishableRectContent> second) : IFactory<UIRect, IFinishableRectContent>
{
    public IFinishableRectContent Create(UIRect parent)
    {
        var pair = Place(parent, "Pair", Vector2.Zero, Vector2.One);
        return new Shown(pair, second.Create(Place(pair, "Second", new(.4f, .1f), new(1.06f, .96f))), first.Create(Place(pair, "First", new(-.06f, 0), new(.6f, .9f))));
    }

    static UIRect Place(UIRect parent, string name, Vector2 from, Vector2 to)
    {
        var place = (UIRect)parent.Object.CreateChild(name, isRect: true).Transform;
        place.Fill();
        (place.AnchorMin, place.AnchorMax) = (from, to);
        return place;
    }

    sealed class Shown(UIRect pair, IFinishableRectContent back, IFinishableRectContent front) : IFinishableRectContent
    {
        readonly FinishableRectContentByDestruction places = new(pair);

        public UIRect RectContents => pair;

        public void Finish()
        {
            // The pictures go back to their pool before their places go.
            back.Finish();
            front.Finish();
            places.Finish();
        }
    }
}
