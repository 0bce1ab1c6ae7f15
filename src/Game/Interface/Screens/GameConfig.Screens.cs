using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public CurtainConfigDataModel? CurtainConfigData { get; set; }

    [RemoteDocument]
    public RateUsConfigDataModel? RateUsConfigDataModel { get; set; }
}
