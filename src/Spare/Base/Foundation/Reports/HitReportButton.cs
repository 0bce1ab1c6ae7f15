using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>Asks that the player's data be sent to those who look into a report.</summary>
public sealed class SendUserDataClickedSignal : Signal;

/// <summary>The place of a button for reports, which this game doesn't offer: it hides itself.</summary>
public sealed class HitReportButton : Component
{
    protected override void OnCreate() => Owner.Active = false;
}
