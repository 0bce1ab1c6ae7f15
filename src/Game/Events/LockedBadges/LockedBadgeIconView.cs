using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.LockedBadges;

/// <summary>A padlocked icon whose ribbon names the level at which its feature opens.</summary>
public sealed class LockedBadgeIconView : IconView, ILookReader
{
    /// <summary>A theme's bundle gives it a picture of its own.</summary>
    public const string Template = "Icons/LockedBadge";

    private readonly LockedBadgeFace _face = new();
    private readonly Subscriptions _subscriptions = new();
    private LockedBadgeIconData _data = null!;
    private int _convertedUnlockLevel;

    public LockedBadgeIconView() => IsLocked = true;

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _data = (LockedBadgeIconData)data;
        UpdateUnlockLevel(_data.UnlockLevel.Value);
        _subscriptions.Clear();
        _subscriptions.OnSet(_data.UnlockLevel, UpdateUnlockLevel);
        SignalBus.Get<LockedBadgeIconShownSignal>().Invoke(_data.LiveOpData);
    }

    /// <summary>A theme may name one of the game's own drawings.</summary>
    public void Read(JObject values)
    {
        if (values["icon"] is { Type: JTokenType.String } icon)
            _face.Show((string)icon!);
    }

    /// <param name="unlockLevel">The progress at which it opens: the player then stands before the level after that.</param>
    public void UpdateUnlockLevel(int unlockLevel) => _face.WriteRibbon(_convertedUnlockLevel = unlockLevel + 1);

    public override void OnClick()
    {
        _face.Explain(_convertedUnlockLevel);
        SignalBus.Get<LockedBadgeIconClickedSignal>().Invoke(_data.LiveOpData);
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new LockedBadgeIconView();
        return view._face.PutOn(IconTile.Make("icons/gift", view));
    }
}

/// <summary>The same for a button that stands among the icons without being one.</summary>
public sealed class LegacyLockedBadgeIconView : LegacyIconView
{
    private readonly LockedBadgeFace _face = new();
    private int _level;

    public LegacyLockedBadgeIconView(string picture) => Tile = _face.PutOn(new(picture, OnClick) { Content = [this] });

    public EventBadge Tile { get; }

    public override bool IsLocked => true;

    /// <param name="level">As the player reads it.</param>
    public void Initialize(int level) => _face.WriteRibbon(_level = level);

    public void OnClick() => _face.Explain(_level);
}

/// <summary>The padlock, the ribbon and the tooltip of a locked icon.</summary>
internal sealed class LockedBadgeFace
{
    private readonly Plate _padlock = Marks.Lock();
    private readonly Scenario _lockWiggleScenario;
    private EventBadge _tile = null!;

    public LockedBadgeFace() => _lockWiggleScenario =
        new() { padlock => Tween.To(0f, 1f, 0.5f, time => padlock.EulerAngles = new(0, 0, MathF.Sin(time * 24) * 22 * (1 - time))).Unscaled().Of(padlock) };

    public EventBadge PutOn(EventBadge tile)
    {
        _padlock.Add(_lockWiggleScenario);
        tile.Icon.Color = Palette.Haze;
        tile.Add(_padlock);
        return _tile = tile;
    }

    public void Show(string art) => _tile.Icon.Art = art;

    public void WriteRibbon(int level) => _tile.Caption = Text.Of("feature_unlock_lobby_locked_ribbon", "Level {0}", level);

    public void Explain(int level)
    {
        _lockWiggleScenario.ExecuteSafe();
        var text = new GenericTextTooltipData(_tile, "feature_unlock_lobby_locked_tooltip", "Unlocks at level {0}", 0.05f, level);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            GenericTextTooltip.Asset, text, default, CancellationToken.None, ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }
}
