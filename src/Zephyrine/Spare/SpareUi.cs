namespace Zephyrine;

/// <summary>Switches of widgets that only tools press.</summary>
public static class SpareUi
{
    extension(LoadingSpinner spinner)
    {
        public void Show() => spinner.Object.Active = true;
        public void Hide() => spinner.Object.Active = false;
    }
}
