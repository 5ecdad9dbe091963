using Kestra.Vantrel.Util;

namespace Vell.Game.Shop;

/// <summary>Shows the pictures of two rewards that come as a pair, each in its own frame.</summary>
public sealed class PairPicture : Component, IFinishableRectContent
{
    internal const string Template = "Prefabs/UI/Shop/Pair";

    [Authored] public UIRect first = null!;
    [Authored] public UIRect second = null!;

    readonly List<IFinishableRectContent> pictures = [];

    public UIRect RectContents => (UIRect)Transform;

    public void Finish()
    {
        // The pictures must return to their pool before the frames around them are destroyed.
        foreach (var picture in pictures) picture.Finish();
        pictures.Clear();
        if (this.IsAlive()) Object.GameplayDestroy();
    }

    public sealed class Factory(
        Instantiator instantiator, IFactory<UIRect, IFinishableRectContent> first, IFactory<UIRect, IFinishableRectContent> second)
        : IFactory<UIRect, IFinishableRectContent>
    {
        public IFinishableRectContent Create(UIRect parent)
        {
            var pair = instantiator.Copy<PairPicture>(Template, parent);
            pair.pictures.Add(first.Create(pair.first));
            pair.pictures.Add(second.Create(pair.second));
            return pair;
        }
    }
}
