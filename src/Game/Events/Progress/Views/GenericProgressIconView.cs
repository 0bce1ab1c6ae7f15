using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A track's badge in the lobby.</summary>
public sealed class GenericProgressIconView : IconView
{
    /// <summary>Plays the progress on the badge's parts.</summary>
    public required GenericProgressViewController ViewController { get; init; }

    public override void Initialize(IIconData data)
    {
        ViewController.Init();
        base.Initialize(data);
        Owner.Name = $"Badge {data.Id}";
    }

    public bool CanShowProgress(GenericProgressViewData? viewData) => viewData != null && ViewController.CanShowProgress(viewData.ProgressSteps);

    /// <summary>Never fails: what can't be shown stays as it was.</summary>
    public async Task ShowProgress(GenericProgressViewData? viewData)
    {
        if (!CanShowProgress(viewData))
            return;
        try
        {
            await ViewController.ShowProgress(viewData!.ProgressSteps, DestroyToken);
        }
        catch (OperationCanceledException e)
        {
            CoreLogger.LogWarning($"{e}");
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Failed to ShowProgress in icon, ID : {IconData.Id}, Error : {e}", GenericProgressConst.GPE);
        }
    }

    protected override void OnEnable()
    {
        if (IconData != null)
            SignalBus.Get<GenericProgressIconViewEnableSignal>().Invoke(IconData.Id);
    }
}
