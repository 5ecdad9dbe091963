using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

public interface IAnimationLifetime
{
    IPromise AnimationStarted { get; }
    IPromise AnimationFinished { get; }
}
