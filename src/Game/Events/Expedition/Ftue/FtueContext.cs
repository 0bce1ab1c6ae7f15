using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>What the event says about the lessons.</summary>
public interface IFtueConfigProvider
{
    bool IsFtueEnabled { get; }

    bool IsInfoPopupFlowEnabled { get; }

    /// <summary>The currency with which the player begins.</summary>
    int InitialFtueAmountValue { get; }

    /// <summary>Where the player stands when the introduction is due.</summary>
    string? FtueFirstInteractionId { get; }

    IReadOnlyList<ExpeditionFtueTriggerData> FtueTriggers { get; }
}

public sealed class FtueConfigProvider(ExpeditionLiveOpData data) : IFtueConfigProvider
{
    public bool IsFtueEnabled { get; } = data.Config.Settings.IsExpFtueEnabled;

    public bool IsInfoPopupFlowEnabled { get; } = data.Config.Settings.IsInfoPopupFlowEnabled;

    public int InitialFtueAmountValue { get; } = data.Config.Settings.InitialFtueAmountValue;

    public string? FtueFirstInteractionId { get; } = data.Config.Settings.FtueFirstInteractionId;

    public IReadOnlyList<ExpeditionFtueTriggerData> FtueTriggers { get; } = data.Config.FtueTriggers;
}

/// <summary>What every step works with.</summary>
public interface IFtueContext
{
    FtueUserType UserType { get; }

    IFtueConfigProvider ConfigProvider { get; }

    IExpeditionFtueProgressionStateManager FtueProgressionStateManager { get; }

    IExpeditionAssetsRegistry AssetsRegistry { get; }

    IPopupService PopupService { get; }

    /// <summary>Whether a window lies over the map, so that nothing on it can be pointed to.</summary>
    bool IsMapCovered { get; }

    /// <summary>Ends with the game.</summary>
    CancellationToken CancellationToken { get; }

    /// <summary>The interactions that begin a step, for the reports.</summary>
    IReadOnlyDictionary<FtueStep, string> StepsInteractions { get; }
}

public sealed class FtueContext(
    FtueUserType userType, IFtueConfigProvider configProvider, IExpeditionFtueProgressionStateManager progressionStateManager,
    IExpeditionAssetsRegistry assetsRegistry, IPopupService popupService, IGameShutdownCancellationTokenProvider cancellationTokenProvider,
    IReadOnlyDictionary<FtueStep, string> stepsInteractions) : IFtueContext
{
    public FtueUserType UserType => userType;

    public IFtueConfigProvider ConfigProvider => configProvider;

    public IExpeditionFtueProgressionStateManager FtueProgressionStateManager => progressionStateManager;

    public IExpeditionAssetsRegistry AssetsRegistry => assetsRegistry;

    public IPopupService PopupService => popupService;

    public bool IsMapCovered => UIContainer.Instance?.IsWindowOpen == true;

    public CancellationToken CancellationToken { get; } = cancellationTokenProvider.Token;

    public IReadOnlyDictionary<FtueStep, string> StepsInteractions => stepsInteractions;
}
