namespace Zephyrine;

/// <summary>Texts over a run that only those who build the game read. They are hidden until a tool shows them.</summary>
public static class HudDebugTexts
{
    /// <summary>Seconds until notes about perks are wiped off.</summary>
    const float NoteSeconds = 5;

    static Label Text(SceneObject sheet, string name, float y)
    {
        if (sheet.Find(name)?.Get<Label>() is { } known)
            return known;
        var text = Kit.Text(sheet, "", Frame.At(Frame.Left, 20, y, 300, 60), 22, Kit.Light, Frame.Left, name);
        text.Object.Active = false;
        return text;
    }

    extension(UGUIHUDController hud)
    {
        public void SetSpeed(float speed)
        {
            if (hud.HUD is { } view)
                Text(view.Object, "SpeedLabel", 0).Text = $"{speed:F2}";
        }

        /// <summary>Shows the number of pictures a second; writes nothing while the text is hidden.</summary>
        public void SetFps(float fps)
        {
            if (hud.HUD is { } view && Text(view.Object, "FPSLabel", 70) is { Object.Active: true } text)
                text.Text = $"{fps:F3}";
        }

        /// <summary>Shows the name of the piece of track under the runner.</summary>
        public void ShowPiecesNames()
        {
            if (hud.HUD is { } view)
                Text(view.Object, "PiecesLabel", 140).Text = ZPWorldInfo.RunnerGame?.Stage.TheRunner?.CurrentTrackPiece?.Object.Name ?? "";
        }

        /// <summary>Always hides the text, as it must not be on screenshots.</summary>
        public void ToggleScreenshotModeCallout(bool enabled)
        {
            if (hud.HUD is { } view)
                hud.EnableDebugTextDisplay(Text(view.Object, "ScreenshotModeCallout", 210), enabled);
        }

        /// <summary>Always hides the text.</summary>
        public void EnableDebugTextDisplay(Label? text, bool on) => text.Live()?.Object.Active = false;
    }

    extension(UGUIZPHUD view)
    {
        /// <summary>Shows how far a boost leads, and how its length was calculated.</summary>
        public void ShowTimewapDebugText(float inBoostDistance, float inTotalCoins, float inPercentage, bool toggle)
        {
            float usual = GameProfile.GetBoostDistance(),
                boost = inTotalCoins == 0 ? usual : inBoostDistance,
                start = ZPWorldInfo.RunnerGame?.Tally.Stats.DistanceTraveled ?? 0;
            Text(view.Object, "TimewarpText", -140).Text =
                $"defDist:{usual}\ncoins:{inTotalCoins}\nper:{inPercentage}\nnewDist:{boost}\nsDist:{start}\neDist:{start + boost}";
            view.HandleTimewarpDebugText(true);
        }

        /// <summary>Ends the active potion.</summary>
        public void StopTimerAndEndPotionEffectOnRunnerDeath() => PotionsManager.Instance.OnPotionDeactivated();

        public void HandleTimewarpDebugText(bool activate) => Text(view.Object, "TimewarpText", -140).Object.Active = activate;
    }

    extension(UGUIPetHatPerkHUD perks)
    {
        public void PrintPetDebug(string text) => Text(perks.Object, "PetDebug", -200).Text += "\n \n " + text;

        public void PrintHatDebug(string text) => Text(perks.Object, "HatDebug", -270).Text += "\n \n " + text;

        public void ClearDebug() => perks.Wipe("PetDebug");

        public void ClearHatDebug() => perks.Wipe("HatDebug");

        void Wipe(string name) => perks.Delay(NoteSeconds, () => Text(perks.Object, name, 0).Text = "", name);
    }
}
