/*
 * A signal without a value, told from others by its type alone.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition;

public sealed class ExpeditionEventCompletedSignal : Signal;
