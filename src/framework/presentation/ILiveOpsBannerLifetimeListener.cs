namespace Kestra.Vantrel;

/// <summary>A part of a banner that has to return objects to their pool, because they would otherwise be destroyed with the banner.</summary>
public interface ILiveOpsBannerLifetimeListener
{
    /// <summary>Called after the banner has been closed or cancelled, just before its objects are destroyed.</summary>
    void BeforeFinish();
}
