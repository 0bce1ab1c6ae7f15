using Oravine.Engine.Storage;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Messages;

public sealed class RateUsConfigDataModel : DataModel
{
    /// <summary>The levels after whose win the player may be asked for a rating.</summary>
    public List<int> progressListToShow = [];
}

/// <summary>When the player is asked for a rating, as the configuration last said.</summary>
public sealed class RateUsConfigData : BaseData<RateUsConfigDataModel, RateUsConfigData>
{
    public static IReadOnlyList<int> ProgressListToShow => Model.progressListToShow;

    public static string GetInitialModel() => InitialModels.Text(nameof(RateUsConfigDataModel));

    public static void InitializeConfig(string json)
    {
        Instance.model = Json.Read<RateUsConfigDataModel>(json)!;
        SaveData();
    }
}
