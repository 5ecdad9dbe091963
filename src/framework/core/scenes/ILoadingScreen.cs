using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel;

/// <summary>The screen that covers everything while scenes change.</summary>
public interface ILoadingScreen
{
    /// <summary>The screen is up while at least one such lens is held. Its holder must finish it, also when it is destroyed itself.</summary>
    ILens CreateLens();

    /// <summary>The screen's message and progress bar are seen while such a lens is held.</summary>
    ILens ShowLoadingInformation();

    /// <summary>Fully there, with no fading going on.</summary>
    bool IsDisplayingLoadScreen { get; }

    /// <summary>Fully gone, with no fading going on.</summary>
    bool IsOffscreen { get; }

    void SetLoadingInformation(ILoadingInformation loadingInformation);
    void RemoveLoadingInformation();
}

/// <summary>What the loading screen tells about the progress.</summary>
public interface ILoadingInformation
{
    /// <summary>0 to 1.</summary>
    IDiscernibleValue<float> LoadingPercentage { get; }
    IDiscernibleValue<string> LoadingMessage { get; }

    /// <summary>The part of the bar, from 0 to 1, on which the progress is shown.</summary>
    float MinLoadPercentageDisplay { get; }

    /// <inheritdoc cref="MinLoadPercentageDisplay"/>
    float MaxLoadPercentageDisplay { get; }
}
