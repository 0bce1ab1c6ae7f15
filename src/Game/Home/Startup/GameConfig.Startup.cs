using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    public RemoteLocalizationConfigDataModel? RemoteLocalizationConfigDataModel { get; set; }
}
