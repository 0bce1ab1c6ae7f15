using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>By the configuration with which the game has started. A clock that was set back by more than a second stops the pass.</summary>
public sealed class QiroPassActiveness(QiroPassConfigDataModel config, IReadOnlyPlayerProgress player, ISaveLoadData<QiroPassDataModel> data) : IActiveness
{
    private readonly bool _enabled = config.IsPlayable();
    private readonly int _firstLevelToShow = config.firstLevelToShow;

    public bool IsActive(DateTime dateTime) => dateTime.AddSeconds(1) >= data.Load().lastUpdateDate && _enabled && player.Progress >= _firstLevelToShow;
}

/// <summary>Writes nothing while the clock is set back; the first save after that writes it all.</summary>
public sealed class QiroPassDataSave(ISaveLoadData<QiroPassDataModel> data, ITimeProvider time) : IDataSave
{
    public void Save()
    {
        var (model, now) = (data.Load(), time.LosAngeles);
        if (model.lastUpdateDate > now.AddSeconds(1))
            return;
        model.lastUpdateDate = now;
        data.Save(model);
    }
}
