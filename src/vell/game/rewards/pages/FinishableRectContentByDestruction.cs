using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>A page that is destroyed when it is finished.</summary>
public sealed class FinishableRectContentByDestruction(UIRect content) : IFinishableRectContent
{
    bool hasDestroyed;

    public UIRect RectContents => content;

    public void Finish()
    {
        if (hasDestroyed) return;
        hasDestroyed = true;
        if (content.IsAlive()) content.Object.GameplayDestroy();
    }
}
