namespace Kestra.Vantrel;

/// <summary>A part of a banner that has borrowed something.</summary>
public interface ILiveOpsBannerLifetimeListener
{
    /// <summary>The banner's outcome is settled; its objects are about to go.</summary>
    void BeforeFinish();
}
