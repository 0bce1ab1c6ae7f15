using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Tools.Gallery;

/// <summary>The views that many features share, each in its states.</summary>
internal static class CommonScenes
{
    /// <summary>Icons as features ask for them; the last one of the left side finds no room.</summary>
    [Template("common/icons")]
    private static SceneObject Icons()
    {
        QiroApplication.StartServices();
        var icons = QiroApplication.RootContainer.Resolve<IIconService>();
        Show("icons/cup", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromHours(52.5) }, BadgeCounter = new() { Value = 1 } });
        Show("icons/album", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromMinutes(307) }, BadgeIndicatorEnabled = new() { Value = true } });
        Show("icons/joker", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromSeconds(429) } });
        Show("icons/piggy-bank", IconContainerType.LobbyRight, new() { Progress = new() { Value = 7 }, BadgeCounter = new() { Value = 12 } }, hasProgress: true);
        Show("icons/chest", IconContainerType.LobbyRight, new() { Progress = new() { Value = 3 }, TimeLeft = new() { Value = TimeSpan.FromHours(30) } }, hasProgress: true);
        Show("icons/gift", IconContainerType.LobbyRight, new());
        return new Slot("Icons")
        {
            Inset = default,
            Content =
            [
                Scenery.Stretched("backgrounds/lobby-sky"),
                new Column(68) { Dock = Side.TopLeft, Offset = new(44, -300), Content = [new IconContainerView(IconContainerType.LobbyLeft)] },
                new Column(68) { Dock = Side.TopRight, Offset = new(-44, -300), Content = [new IconContainerView(IconContainerType.LobbyRight)] },
            ],
        };

        void Show(string picture, IconContainerType place, FeatureData data, bool hasProgress = false)
        {
            Templates.Register(picture + "/icon", () => IconTile.Make(picture, new(), hasTimer: true, hasProgress));
            data.Id = picture;
            icons.ShowIcon(new AddressableAsset(picture + "/icon"), data, place).Forget();
        }
    }

    private sealed class FeatureData : IIconData, ITimeData, IGenericBadgeCounterData, IGenericBadgeIndicatorData, IGenericProgressData
    {
        public string Id { get; set; } = "";

        public int Priority { get; set; }

        public BindableProperty<TimeSpan> TimeLeft { get; set; } = new() { Value = TimeSpan.MaxValue };

        public BindableProperty<int> BadgeCounter { get; init; } = new();

        public BindableProperty<bool>? BadgeIndicatorEnabled { get; init; }

        public BindableProperty<int> Progress { get; set; } = new();

        public BindableProperty<int> TargetProgress { get; set; } = new() { Value = 10 };
    }
}
