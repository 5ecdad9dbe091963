/*
 * Swaps an image's sprite at once, with the same result whether the step runs or only shows its
 * final state.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public sealed class OnActionQueueNodeViewSpriteChange : QueueableStep
{
    [Authored] internal Image imageToChange = null!;
    [Authored] internal Sprite? destinationSprite;

    protected override string Label => "sprite_swap";

    protected override IPromise Run()
    {
        ShowFinalState();
        return Done;
    }

    protected override void ShowFinalState() => imageToChange.Sprite = destinationSprite;
}
