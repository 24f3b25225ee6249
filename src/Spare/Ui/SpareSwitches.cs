namespace Zephyrine;

/// <summary>Switches of sounds, pages and widgets that only tools press.</summary>
public static class SpareSwitches
{
    extension(AudioManager sound)
    {
        public void StopMusic() => sound.Music.Stop();
    }

    extension(LoadingSpinner spinner)
    {
        public void Show() => spinner.Object.Active = true;

        public void Hide() => spinner.Object.Active = false;
    }

    extension(UGUIChallengeScreen)
    {
        /// <summary>Shows or removes a tab of the page, from the next opening of the screen on.</summary>
        public static void SetEnabled(UGUIChallengeScreen.Tab which, bool isOn)
        {
            if (isOn)
                UGUIChallengeScreen.Closed.Remove(which);
            else
                UGUIChallengeScreen.Closed.Add(which);
        }
    }

    extension(UGUIDebugScreen)
    {
        /// <summary>Two switches of an earlier edition: nothing here makes goals or runs easier.</summary>
        public static bool GetObjectiveHackEnabled() => false;

        public static bool GetSuperBoltEnabled() => false;

        /// <summary>Shows a message with up to three buttons; one without a text is left out.</summary>
        public static void ConfigureAndShowDialog(
            string title,
            List<string> messages,
            (string? Text, Action? Pressed) center = default,
            (string? Text, Action? Pressed) left = default,
            (string? Text, Action? Pressed) right = default,
            UIDialogWidget.DialogChoice back = UIDialogWidget.DialogChoice.LeftButton
        ) =>
            WorldInfo.UISystemController?.ShowDialog(
                new()
                {
                    TitleText = title,
                    Messages = messages,
                    CenterButtonText = center.Text ?? "",
                    CenterCallbackFunc = center.Pressed,
                    LeftButtonText = left.Text ?? "",
                    LeftCallbackFunc = left.Pressed,
                    RightButtonText = right.Text ?? "",
                    RightCallbackFunc = right.Pressed,
                    AndroidBackButtonDialogChoice = back,
                }
            );
    }

    extension(MeshMemoryUsageCsvGenerator)
    {
        /// <summary>Writes the table of all meshes on the terminal.</summary>
        public static void GenerateMemoryUsageDumpForAllLoadedMeshes() =>
            MeshMemoryUsageCsvGenerator.WriteMeshUsageDumpStringToConsole(
                MeshMemoryUsageCsvGenerator.GenerateMemoryUsageDumpForMeshes(MeshMemoryUsageCsvGenerator.Loaded)
            );

        /// <summary>Writes the text between empty lines.</summary>
        public static void WriteMeshUsageDumpStringToConsole(string text) => Console.WriteLine("\n" + text + new string('\n', 8));
    }
}
