using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Home.Consent.Legal;

/// <summary>The stats of the platform's question whether the player may be tracked. This platform never asks, so the three reports are silent.</summary>
public sealed class AllowToTrackStatSender(VLMAnalytics analytics)
{
    public void SendIdfaPopupOpenedStats()
    {
    }

    public void SendIdfaPopupAllowedClickedStats()
    {
    }

    public void SendIdfaPopupNotTrackClickedStats()
    {
    }

    public StatSender GetStatSender(string statName) => new StatSender(statName, analytics)
        .AddExtraStat("app_version", PlatformApplication.Version)
        .AddExtraStat("os", PlatformApplication.DeviceOs)
        .AddExtraStat("language", $"{GameLanguages.OfDevice}");
}
