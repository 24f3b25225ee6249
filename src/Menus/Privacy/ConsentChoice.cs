/*
 * Builds one wooden button per answer in a row and keeps the result in the question itself. A tap
 * stores the state, marks the tapped plate, clears the others, and then tells the caller.
 */
namespace Zephyrine;

/// <summary>The answers to one question about privacy, of which the player taps one; until the page is confirmed he may change his mind.</summary>
static class ConsentChoice
{
    /// <param name="answered">Called at each tap.</param>
    public static void Create(SceneObject parent, Frame frame, PrivacyManager.QuestionData question, ConsentTexts texts, Action answered)
    {
        (KorvexConsentState State, string Text)[] answers = question.Inform
            ? [(KorvexConsentState.Informed, texts["consent.informed"])]
            : [(KorvexConsentState.NoConsent, texts["consent.no"]), (KorvexConsentState.GivesConsent, texts["consent.yes"])];
        var row = Kit.Node(parent, "Answers", frame);
        var plates = new Picture[answers.Length];
        for (int i = 0; i < answers.Length; i++)
        {
            // Choose needs its own copy: a for loop has a single i, which equals answers.Length by
            // the time of a tap and would index past the end.
            int chosen = i;
            // Two answers take 0 to 0.5 and 0.5 to 1 of the row; a single one takes it all.
            float left = (float)i / answers.Length,
                right = (i + 1f) / answers.Length;
            plates[i] = (Picture)
                Kit.Button(
                    row,
                    "Button_Wood",
                    new(new(left, 0), new(right, 1), Frame.Middle, default, new(-14, 0)),
                    answers[i].Text,
                    36,
                    Choose,
                    answers[i].State.ToString()
                ).Face!;

            void Choose()
            {
                question.ConsentState = answers[chosen].State;
                for (int other = 0; other < plates.Length; other++)
                    Kit.SetChosen(plates[other], other == chosen);
                // Comes last, so that the caller already finds the new state in the question.
                answered();
            }
        }
    }
}
