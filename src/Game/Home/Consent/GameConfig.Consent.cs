/*
 * Adds the notify-reward document to GameConfig; it may be null.
 */
using Oravine.Game.Home.Consent;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public NotifyRewardSystemConfigDataModel? NotifyRewardSystemConfigData { get; set; }
}
