using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Reports the start and the end of an animation. Not used by the game.</summary>
public interface IAnimationLifetime
{
    IPromise AnimationStarted { get; }
    IPromise AnimationFinished { get; }
}
