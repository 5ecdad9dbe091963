namespace Kestra.Vantrel;

/// <summary>A part of a banner that has to release borrowed objects before the banner is destroyed.</summary>
public interface ILiveOpsBannerLifetimeListener
{
    /// <summary>Called after the banner has been closed or cancelled, just before its objects are destroyed.</summary>
    void BeforeFinish();
}
