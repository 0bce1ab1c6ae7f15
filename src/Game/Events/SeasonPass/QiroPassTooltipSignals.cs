using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>A reward's tooltip has opened: its data, its type and its page.</summary>
public sealed class QiroPassTooltipOpenedSignal : Signal<ITooltipData, string, string>;

/// <summary>Closes all tooltips on the path but the one with this id. Nobody reads the flag.</summary>
public sealed class QiroPassTooltipClosedSignal : Signal<string, bool>;
