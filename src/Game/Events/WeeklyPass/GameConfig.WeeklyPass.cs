using Oravine.Game.Events.WeeklyPass;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public PremiumPassConfigDataModel? PremiumPassConfigDataModel { get; set; }

    [RemoteDocument]
    public QiroPassConfigDataModel? QiroPassConfigData { get; set; }
}
